/*
 * Holds the English words for the disability kinds, under the keys they refer to.
 */
import { defineTexts } from '@/i18n/define-texts';

export const disabilityTexts = defineTexts({
  BlindLowVision: 'Blind or low vision',
  LocomotorDisability: 'Locomotor disability',
  HearingImpairment: 'Deaf or hard of hearing',
  MyDisabilityIsNotListedHere: 'My disability is not listed here',
});
