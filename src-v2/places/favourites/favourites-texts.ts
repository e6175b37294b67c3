/*
 * Holds the wording of the favourites screens, for places and drivers alike, under keys that
 * components pass as `textKey` or to `t`. A key is only a handle and may differ from what is
 * shown: `Favorites` reads "Other".
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` is filled from the first argument given where the text is used: `MoveFavourite` with "Gym"
 * reads "Move Gym", and `EndorsementsCount` with 12 reads "12 endorsements". The sentence that
 * promises removal from the favourites stands in both the sheet for drivers and the one for
 * places, so its wording has to fit either.
 */
export const favouritesTexts = defineTexts({
  Location: 'Location',
  Drivers: 'Drivers',
  Favorites: 'Other',
  Delete: 'Delete',
  SwipeLeftOnCardForActions: 'Swipe left on a card for actions',

  AddHome: 'Add Home',
  AddWork: 'Add Work',
  AddAnotherPlace: 'Add another place',
  Addinghomeaddresshelpsdyoutofindcommutesmoreeasily: 'Your way home is then one press away.',
  Addingyourworkaddressmakescommutingsimpler: 'Your commute is then one press away.',
  EnterHomeLocation: 'Enter home location',
  EnterWorkLocation: 'Enter work location',
  AddAFavourite: 'Add a favourite',
  MoveFavourite: 'Move {0}',
  SearchForAnAddress: 'Search for a place or address',
  Locateonmap: 'Locate on map',

  ConfirmThisPlace: 'Confirm this place',
  EditFavourite: 'Edit favourite',
  Chooseaname: 'Choose a name',
  Changename: 'Change name',
  NameOfFavourite: 'Name, such as Gym',
  FavouriteKindTaken: 'You have saved such a place already.',
  FavouriteNameTooLong: 'Use at most {0} characters.',
  FavouriteNameEmpty: 'Give this place a name.',
  FavouriteNameTaken: 'This name is taken. Choose another one.',
  DeleteFavourite: 'Delete {0}?',
  DeleteThisPlace: 'Delete this place',
  FavouriteSaved: '{0} is saved',
  FavouriteNotSaved: 'The place couldn’t be saved. Please try again.',
  FavouriteNotDeleted: 'The place couldn’t be deleted. Please try again.',

  Profile: 'Profile',
  Remove: 'Remove',
  RemoveDriver: 'Remove driver?',
  WellremoveitfromyourfavouritesYoucanadditagainifneeded:
    'We’ll remove it from your favourites. You can add it again if needed.',
  YourMarkedFavouriteDriversAreListedBelow: 'Drivers you marked as favourites',
  NoFavouriteDrivers: 'No favourite drivers yet',
  Allthedriversumarkisfavouriteswillappearhere:
    'Mark a driver as a favourite when you rate a ride, and they appear here.',
  EndorsementsCount: '{0} endorsements',
  DriverNotRemoved: 'The driver couldn’t be removed. Please try again.',
});
