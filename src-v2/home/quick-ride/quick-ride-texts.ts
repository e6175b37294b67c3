/*
 * Holds the translatable texts of both quick-ride cards. `favourite` and `unfavourite` are put
 * before a place's title in the heart's accessibility label.
 */
import { defineTexts } from '@/i18n/define-texts';

export const quickRideTexts = defineTexts({
  SaveYourHome: 'Save your home',
  SaveYourWork: 'Save your work place',
  ThenOnePressIsEnough: 'Then go there with one tap',
  RideHome: 'Ride home',
  RideToWork: 'Ride to work',
  Add: 'Add',
  TapToSaveYourAddress: 'Tap to save your address',
  visitThesePlacesOften: 'You visit these places often',
  favourite: 'favourite',
  unfavourite: 'unfavourite',
});
