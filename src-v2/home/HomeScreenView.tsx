import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { EventType, events } from '@/app/analytics/telemetry/boot/boot-events';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { BottomSheetStage } from '@/app/session/session-enums';
import { selectBottomSheetStage } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import { AccessRestricted } from './gate/AccessRestricted';
import type { RestrictionType } from './gate/restriction-content';
import { HomeScreenFragment } from './HomeScreenFragment';
import { HomeMapButtons } from './map/HomeMapButtons';
import { HomePopups } from './popups/HomePopups';

/** What keeps the rider from using the home screen. A place nobody serves never stops what is under way already. */
export function selectRestriction(state: AppState): RestrictionType | undefined {
  const { isCurrentLocationServiceable, bottomSheetStage } = state.session;
  if (selectUserProfile(state)?.isBlocked) return 'ACCOUNT_BLOCKED';
  const isUnserved =
    selectNewFeatureFlags(state).enableLocationUnserviceable && isCurrentLocationServiceable === false;
  return isUnserved && bottomSheetStage === BottomSheetStage.Home ? 'LOCATION_UNSERVICEABLE' : undefined;
}

const HomeOverlay = lazyHelper('The greeting and the header were not loaded:', async () => {
  await afterFirstContentFrame();
  return (await import('./overlay/HomeOverlay')).HomeOverlay;
});

/** The gate to the home sheet. */
export function HomeScreenView() {
  const restriction = useAppSelector(selectRestriction);
  const isHome = useAppSelector(selectBottomSheetStage) === BottomSheetStage.Home;
  useEffect(() => {
    events.markFirstScreenRender(EventType.ON_CREATE_TO_HOME);
    logEvent('VR_HOME_SCREEN_RENDER');
  }, []);
  if (restriction) return <AccessRestricted restrictionType={restriction} />;
  return (
    <>
      <HomeMapButtons />
      {isHome && <HomeOverlay />}
      <HomeScreenFragment />
      <HomePopups />
    </>
  );
}
