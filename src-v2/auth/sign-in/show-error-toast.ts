import { showToast } from '@/design/toast/show-toast';
import type { AnyTextKey } from '@/i18n/translate';

/** Tells what kept the rider from signing in: a text of the app, or the backend's own words. */
export const showErrorToast = (
  what: { textKey: AnyTextKey; args?: (string | undefined)[] } | { text: string },
) =>
  'text' in what
    ? showToast(what, { tone: 'danger' })
    : showToast(what.textKey, { tone: 'danger', args: what.args });
