/*
 * Puts a toast in the session state that says the fares have timed out and offers a retry. Its two
 * buttons work through dispatched session actions.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { colors } from '@/design/tokens/colors';
import { getTranslationString } from '@/i18n/translate';

const hide = () => dispatch(sessionActions.setToastVisible(false));

/** Tells that the fares on screen have expired, with a way to new ones. */
export function showTimedOutToast() {
  const retry = () => {
    // The toast is hidden first, so it doesn't stay on screen while the retry flag asks for a new
    // search.
    hide();
    dispatch(sessionActions.setRetrySearch(true));
  };
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      messageTextKey: 'YourrideestimatesseemstohavetimedoutPleasetryagain',
      backgroundColor: colors.red800,
      logo: <LineIcon name="alert" color={colors.white} />,
      dismissButton: hide,
      buttons: [{ title: getTranslationString('Retry'), color: colors.white, onPress: retry }],
    }),
  );
}
