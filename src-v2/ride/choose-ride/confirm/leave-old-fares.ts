import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';
import { isPickupGone } from '../../search/flow/fares-valid';

/**
 * Leads on from fares that can't be booked: to the pickup if the rider has left
 * it, else by a button to new ones.
 */
export function leaveOldFares() {
  const searchAgain = () => dispatch(sessionActions.setRetrySearch(true));
  if (isPickupGone()) return searchAgain();
  return showToast('YourrideestimatesseemstohavetimedoutPleasetryagain', {
    tone: 'danger',
    durationMs: 'untilHidden',
    action: { textKey: 'Retry', onPress: searchAgain },
  });
}
