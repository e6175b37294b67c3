/*
 * Holds the English texts of the question asked before another site opens.
 */
import { defineTexts } from '@/i18n/define-texts';

export const linkTexts = defineTexts({
  OpenOtherSite: 'Open {0}?',
  LinkLeadsOutOfTheApp: 'The link leads out of the app, to this site.',
  OpenSite: 'Open',
});
