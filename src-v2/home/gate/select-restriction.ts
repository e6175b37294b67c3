import { selectUserProfile } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import type { AppState } from '@/app/store/store';
import { selectAppConfig, selectNewFeatureFlags } from '@/config/selectors';
import type { RestrictionType } from './restriction-content';

/**
 * What keeps the rider from using the home screen. A search for a driver stays in sight, so that it can be
 * called off; a place nobody serves stops nothing that is under way.
 */
export function selectRestriction(state: AppState): RestrictionType | undefined {
  const { isCurrentLocationServiceable, bottomSheetStage, isSearchRunning } = state.session;
  if (isSearchRunning) return undefined;
  if (selectUserProfile(state)?.isBlocked) return 'ACCOUNT_BLOCKED';
  const isChecked =
    selectNewFeatureFlags(state).enableLocationUnserviceable ||
    selectAppConfig(state).uiConfig.showUnserviceableInterface;
  const isUnserved = isChecked && isCurrentLocationServiceable === false;
  return isUnserved && bottomSheetStage === BottomSheetStage.Home ? 'LOCATION_UNSERVICEABLE' : undefined;
}
