import type { FavouriteKind } from '../saved/favourite-tag-rules';
import type { FavouritesTab } from './FavouritesTabs';
import type { FavouriteLocation } from './favourite-location';

export type ManageFavouriteAction = { type: 'SET_ACTIVE_TAB'; tab: FavouritesTab };

/** What the rider can do on the tab of saved places. Those without a favourite mean the selected one. */
export type LocationFavouriteAction =
  | { type: 'ADD'; intendedTag: FavouriteKind }
  | { type: 'LIST_ITEM_PRESS' | 'SWIPEABLE_EDIT' | 'SWIPEABLE_DELETE'; favourite: FavouriteLocation }
  | { type: 'DISMISS_EDIT_MODAL' | 'CHANGE_LOCATION' | 'DELETE_FROM_EDIT_MODAL' }
  | { type: 'CONFIRM_DELETE' | 'CANCEL_DELETE' };

export type LocationFavouriteDispatch = (action: LocationFavouriteAction) => void;
