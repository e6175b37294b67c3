/*
 * Declares the default titles for the entries of the icon's menu.
 */
import { defineTexts } from '@/i18n/define-texts';

export const shortcutTexts = defineTexts({
  ShortcutBookRide: 'Book a ride',
  ShortcutReportBugs: 'Report a problem',
});
