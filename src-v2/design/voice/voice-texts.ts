/*
 * Holds the messages that the recorder and player hooks show as toasts.
 */
import { defineTexts } from '@/i18n/define-texts';

export const voiceTexts = defineTexts({
  NothingWasRecorded: 'Nothing was recorded. Please speak a little longer.',
  RecordingCantBePlayed: 'This recording can’t be played',
});
