/*
 * Holds the texts of the sharers' cards, rows and buttons; `{0}` takes the first argument, a name
 * or a distance.
 */
import { defineTexts } from '@/i18n/define-texts';

export const sharerTexts = defineTexts({
  multiplePeopleHaveSharedRideWithYou: 'Several people share their ride with you',
  SharedWithYou: 'Shared with you',
  SharedWithYouDescription: 'See where they are until they have arrived.',
  NameNeedsHelp: '{0} needs help',
  FriendNeedsHelp: 'A friend needs help',
  RideOfDistance: '{0} ride',
});
