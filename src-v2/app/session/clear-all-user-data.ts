import { createAction } from '@reduxjs/toolkit';
import { deleteItem } from '../storage/storage';
import { onAction } from '../store/device-writes';
import { deleteSavedCopy } from '../store/saved-state';

/**
 * Ends all that the rider has under way: the search, journeys, rides, bookings, offline tickets and cached
 * passes. The sign-in stays. Dispatched at logout; each slice concerned follows it.
 */
export const clearAllUserData = createAction('session/clearAllUserData');

onAction(clearAllUserData, () => {
  // These may not have been loaded, and then can't follow.
  for (const slice of ['journey', 'ride', 'booking']) deleteSavedCopy(slice);
  deleteItem('cached_journeys');
  deleteItem('PURCHASED_PASSES');
});
