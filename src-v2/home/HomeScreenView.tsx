import { useEffect } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { EventType, events } from '@/app/analytics/telemetry/boot/boot-events';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import { AccessRestricted } from './gate/AccessRestricted';
import type { RestrictionType } from './gate/restriction-content';
import { HomeContentPopup } from './HomeContentPopup';
import { HomeScreenFragment } from './HomeScreenFragment';
import { HomeMapButtons } from './map/HomeMapButtons';

/** What keeps the rider from using the home screen. A place nobody serves never stops what is under way already. */
export function selectRestriction(state: AppState): RestrictionType | undefined {
  const { isCurrentLocationServiceable, bottomSheetStage } = state.session;
  if (selectUserProfile(state)?.isBlocked) return 'ACCOUNT_BLOCKED';
  const isUnserved =
    selectNewFeatureFlags(state).enableLocationUnserviceable && isCurrentLocationServiceable === false;
  return isUnserved && bottomSheetStage === BottomSheetStage.Home ? 'LOCATION_UNSERVICEABLE' : undefined;
}

/** The gate to the home sheet. */
export function HomeScreenView() {
  const restriction = useAppSelector(selectRestriction);
  const enableGlimraInAppPopup = useAppSelector(
    state => selectAppConfig(state).flowConfig.enableGlimraInAppPopup,
  );
  useEffect(() => {
    events.markFirstScreenRender(EventType.ON_CREATE_TO_HOME);
    logEvent('VR_HOME_SCREEN_RENDER');
  }, []);
  if (restriction) return <AccessRestricted restrictionType={restriction} />;
  return (
    <>
      <HomeMapButtons />
      <HomeScreenFragment />
      {enableGlimraInAppPopup && <HomeContentPopup />}
    </>
  );
}
