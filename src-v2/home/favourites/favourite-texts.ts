/*
 * Holds the English wording for the favourites row and its invitations.
 */
import { defineTexts } from '@/i18n/define-texts';

export const favouriteTexts = defineTexts({
  Favourites: 'Favourites',
  AddHome: 'Add Home',
  AddWork: 'Add Work',
  Add: 'Add',
  AddFavourites: 'Add favourites',
  AddAFavourite: 'Add a favourite',
  Getroutesfasterinaclick: 'Go there with one tap',
});
