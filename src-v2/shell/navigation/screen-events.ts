import { logScreenEvent } from '@/app/analytics/log-event';
import { clarity } from '@/app/analytics/services/clarity';
import { setCrashlyticsUserDetails } from '@/app/analytics/services/crash-reports';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { selectUserId } from '@/app/rider/user-selectors';
import { getCurrentScreenRoute } from '@/app/routes/navigation-ref';
import type { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { selectCityConfig } from '@/config/selectors';

const HOME: string = 'homeTab_homeScreen';
const areScreensLogged = () => selectCityConfig(store.getState(), 'clarity_config');

/** How a screen is called in reports. The home screen is a different one at each stage of its sheet. */
const getScreenNameWithContext = (route: string, stage: BottomSheetStage) =>
  route === HOME ? `${route}_${stage}` : route;

export const currentScreenName = () =>
  getScreenNameWithContext(getCurrentScreenRoute() || HOME, selectBottomSheetStage(store.getState()));

let lastScreen = 'unknown';

/**
 * Reports the screen in front to the services that record which screens a rider sees, unless it was reported
 * last.
 */
export function logCurrentScreen() {
  const currentRoute = currentScreenName();
  if (currentRoute === lastScreen) return;
  setCrashlyticsUserDetails();
  if (areScreensLogged()) {
    const bottomSheetStage = selectBottomSheetStage(store.getState());
    logScreenEvent(getCurrentScreenRoute(), { previousRoute: lastScreen, currentRoute, bottomSheetStage });
  }
  lastScreen = currentRoute;
}

export function startScreenEvents() {
  whenFirstContentFrameDrawn(() => {
    if (areScreensLogged()) clarity.start(selectUserId(store.getState()));
    logCurrentScreen();
  });
}
