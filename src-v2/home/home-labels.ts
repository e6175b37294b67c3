import { defineTexts } from '@/i18n/define-texts';

/** What screen readers say around the home screen. */
export const homeLabels = defineTexts({
  AccessRestrictedImage: 'access restricted image',
  CloseComingSoonModal: 'Close coming soon modal',
  WhereToLabel: 'Where are you going',
  BookTheRideHint: 'Click here to book the ride',
  WhereToButton: 'Where are you going button',
  HeyRider: 'Hey {0}!',
});
