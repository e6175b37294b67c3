import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { showToast } from '@/design/toast/show-toast';

/** Tells that the fares on screen have expired, with a way to new ones. */
export function showTimedOutToast() {
  showToast('YourrideestimatesseemstohavetimedoutPleasetryagain', {
    tone: 'danger',
    durationMs: 'untilHidden',
    action: { textKey: 'Retry', onPress: () => dispatch(sessionActions.setRetrySearch(true)) },
  });
}
