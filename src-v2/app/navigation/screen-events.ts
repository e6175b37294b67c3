import { selectCityConfig } from '@/config/selectors';
import { logScreenEvent } from '../analytics/log-event';
import { clarity } from '../analytics/services/clarity';
import { setCrashlyticsUserDetails } from '../analytics/services/crash-reports';
import { whenFirstContentFrameDrawn } from '../launch/first-frame';
import { selectUserId } from '../rider/user-selectors';
import { getCurrentScreenRoute } from '../routes/navigation-ref';
import { selectBottomSheetStage } from '../session/session-selectors';
import { store } from '../store/store';

const HOME: string = 'HomeTab';
const areScreensLogged = () => selectCityConfig(store.getState(), 'clarity_config');

/** The screen that the rider sees. The home screen is a different one at each stage of its sheet. */
export function currentScreenName(): string {
  const route = getCurrentScreenRoute() || HOME;
  return route === HOME ? `${route}_${selectBottomSheetStage(store.getState())}` : route;
}

let lastScreen = 'unknown';

/** Tells the services that follow the rider's way that another screen is seen now. */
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
