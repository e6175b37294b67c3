import { defineTexts } from '@/i18n/define-texts';

/** What screen readers say around updates and web pages. */
export const shellLabels = defineTexts({
  RestartAppToApplyUpdate: 'Restart app to apply update',
  Reload: 'Reload',
});
