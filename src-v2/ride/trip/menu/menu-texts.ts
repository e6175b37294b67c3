/*
 * Defines the menu's own text for a pickup note.
 */
import { defineTexts } from '@/i18n/define-texts';

export const menuTexts = defineTexts({
  SendAPickupNote: 'Send a note',
});
