/*
 * Holds the wording of the swipe rating, which components refer to by key; the `{0}` in
 * `PhotoOfDriver` takes the driver's name from the array passed to the translate function.
 */
import { defineTexts } from '@/i18n/define-texts';

export const swipeTexts = defineTexts({
  WouldYouEndorseYourDriver: 'Would you recommend your driver?',
  SwipeToRateRideAndDriver: 'Swipe to rate the ride and the driver',
  PhotoOfDriver: 'Photo of {0}',
  SwipeHintGood: 'Good ride',
  SwipeHintBad: 'Not so good',
  RateAgain: 'Change your rating',
  GladYouLikedTheRide: 'Glad you enjoyed the ride!',
  SorryAboutTheRide: 'Sorry to hear that',
  ThanksForRidingWithUs: 'Thanks for riding with us. See you soon!',
  WhatWentWrongOnRide: 'What went wrong?',
});
