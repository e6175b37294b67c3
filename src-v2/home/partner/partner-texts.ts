import { defineTexts } from '@/i18n/define-texts';

export const partnerTexts = defineTexts({
  PartnerTitle: 'Share your mobile number?',
  PartnerDescription:
    'Intercity buses are booked with our partner. With your mobile number it signs you in and sends the tickets to you.',
  PartnerNoNumber: 'Your number isn’t known here yet. The partner will ask you for it.',
  PartnerAllow: 'Share and continue',
  PartnerDeny: 'Continue without',
});
