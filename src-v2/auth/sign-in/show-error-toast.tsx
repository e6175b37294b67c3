import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { colors } from '@/design/tokens/colors';
import type { AnyTextKey } from '@/i18n/translate';

const SHOWN_FOR_MS = 3000;

/** Tells what kept the rider from signing in: a text of the app, or the backend's own words. */
export const showErrorToast = (
  what: { textKey: AnyTextKey; args?: (string | undefined)[] } | { text: string },
) =>
  dispatch(
    sessionActions.setToastProps({
      visible: true,
      ...('text' in what ? { message: what.text } : { messageTextKey: what.textKey, messageArgs: what.args }),
      backgroundColor: colors.red800,
      logo: <LineIcon name="alert" color={colors.white} />,
      buttons: [],
      autoDismissAfter: SHOWN_FOR_MS,
    }),
  );
