/*
 * Holds the labels for a held ticket and pass, shared by the home cards and the at-hand entries.
 */
import { defineTexts } from '@/i18n/define-texts';

export const heldTexts = defineTexts({
  YourTicket: 'Your ticket',
  YourPass: 'Your pass',
});
