import { selectUserProfile } from '@/app/rider/user-selectors';
import { BottomSheetStage } from '@/app/session/session-enums';
import type { AppState } from '@/app/store/store';
import { selectNewFeatureFlags } from '@/config/selectors';
import type { RestrictionType } from './restriction-content';

/** What keeps the rider from using the home screen. A place nobody serves never stops what is under way already. */
export function selectRestriction(state: AppState): RestrictionType | undefined {
  const { isCurrentLocationServiceable, bottomSheetStage } = state.session;
  if (selectUserProfile(state)?.isBlocked) return 'ACCOUNT_BLOCKED';
  const isUnserved =
    selectNewFeatureFlags(state).enableLocationUnserviceable && isCurrentLocationServiceable === false;
  return isUnserved && bottomSheetStage === BottomSheetStage.Home ? 'LOCATION_UNSERVICEABLE' : undefined;
}
