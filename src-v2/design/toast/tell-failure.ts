import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { genericErrorToastProps } from '@/design/toast/generic-error-toast-props';
import type { TextKey } from '@/i18n/english';

/** Says what went wrong, in a toast that goes by itself. */
export const tellFailure = (messageTextKey: TextKey, autoDismissAfter = 3000) =>
  void dispatch(
    sessionActions.setToastProps({ ...genericErrorToastProps(undefined, messageTextKey), autoDismissAfter }),
  );
