/*
 * Holds the title and the notice of the metro pass sheet.
 */
import { defineTexts } from '@/i18n/define-texts';

export const metroPassTexts = defineTexts({
  MetroPass: 'Metro pass',
  ComingSoondis1cr2AP: 'Metro passes are coming soon. Until then, buy single tickets under Metro.',
});
