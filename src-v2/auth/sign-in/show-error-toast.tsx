import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { LineIcon } from '@/design/icons/LineIcon';
import { genericErrorToastProps } from '@/design/toast/generic-error-toast-props';
import { colors } from '@/design/tokens/colors';
import type { AnyTextKey } from '@/i18n/translate';

/** Tells what kept the rider from signing in: a text of the app, or the backend's own words. */
export const showErrorToast = (
  what: { textKey: AnyTextKey; args?: (string | undefined)[] } | { text: string },
) =>
  dispatch(
    sessionActions.setToastProps({
      ...('text' in what
        ? genericErrorToastProps(what.text)
        : genericErrorToastProps(undefined, what.textKey, what.args)),
      logo: <LineIcon name="alert" color={colors.white} />,
      buttons: [],
    }),
  );
