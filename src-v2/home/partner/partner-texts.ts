/*
 * Defines the English texts of the question about sharing the mobile number, including the line
 * for riders without a known number.
 */
import { defineTexts } from '@/i18n/define-texts';

export const partnerTexts = defineTexts({
  PartnerTitle: 'Share your mobile number?',
  PartnerDescription:
    'Our partner sells the tickets for intercity buses. It uses your mobile number to sign you in and to send you the tickets.',
  PartnerNoNumber: 'We don’t have your number yet. The partner will ask you for it.',
  PartnerAllow: 'Share and continue',
  PartnerDeny: 'Continue without',
});
