/*
 * Texts about pasted maps links, keyed for translation; LinkResolvingState shows two of them while
 * a link is being read.
 */
import { defineTexts } from '@/i18n/define-texts';

export const mapsLinkTexts = defineTexts({
  HaveaGoogleMapslinkPasteitinthesearchfield: 'Have a Google Maps link? Paste it in the search field.',
  Findingthisplace: 'Finding this place',
  Readingthelocationfromyourlink: 'Reading the location from your link',
  LinkUnreadable: 'This link can’t be read',
  LinkUnreadableDescription: 'Type the name of the place, or set it on the map.',
});
