/*
 * The wording of the built-in praise. Two conditions have two lines each, between which the choice
 * is random; tag messages come from the settings instead.
 */
import { defineTexts } from '@/i18n/define-texts';

export const highlightTexts = defineTexts({
  HighlightFavourite: 'One of your favourite drivers',
  HighlightUpgrade: 'You got a better ride at the same fare',
  HighlightWellRated: 'Riders rate this driver highly',
  HighlightRidersLike: 'Loved by riders',
  HighlightRarelyCancels: 'This driver rarely cancels',
  HighlightReliable: 'A driver you can count on',
  HighlightNearby: 'Your driver is close by',
  HighlightExperienced: 'An experienced driver who knows the roads',
});
