/*
 * Turns a place shared from another app into a ride search. The host event puts the point into the
 * session, the effect on that stored point looks the place up, and the answer leads home and
 * starts the search. The stored point also marks the current request: an answer counts only while
 * the very same object is still in the session.
 */
import { useEffect } from 'react';
import type { LatLong } from '@/app/session/places';
import { selectLocationFromIntent } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { placeAt } from '@/places/resolve/place-at';
import { markNewSearch, watchNewestSearch } from '@/places/search/start/newest-search';
import { startRideTo } from '@/places/search/start/start-search';
import { hostEvents } from '@/platform/host/host-events';
import { beginIncomingLead } from '../lead-on';
import { openHome } from './open-home';

const { setLocationFromIntent } = sessionActions;

async function rideTo(point: LatLong) {
  const lead = beginIncomingLead();
  markNewSearch();
  const isNewestSearch = watchNewestSearch();
  const found = await placeAt(point, 'destination').catch(() => undefined);
  // Another place was shared meanwhile, or the rider has logged out.
  if (selectLocationFromIntent(store.getState()) !== point) return;
  if (!found) {
    if (isNewestSearch()) tellFailure('SharedPlaceNotFound');
    return;
  }
  // Cleared before the lead, so the share is used once. The effect below runs again with
  // `undefined` and does nothing.
  dispatch(setLocationFromIntent(undefined));
  if (!isNewestSearch()) return;
  await lead({ text: found.location.title ?? '' }, 'BookRide', async () => {
    // A late lead runs this only once its toast is pressed, so a fresh watch starts here and
    // covers just the wait for home.
    const isStillNewest = watchNewestSearch();
    await openHome();
    if (isStillNewest()) startRideTo(found.location, 'useShareLocation');
  });
}

/** Prepares a ride to a place that another app shared with this one. */
export function useShareLocation() {
  const shared = useAppSelector(selectLocationFromIntent);
  useEffect(
    () => hostEvents.listen('LocationShareReceived', place => dispatch(setLocationFromIntent(place))),
    [],
  );
  useEffect(() => {
    if (shared) void rideTo(shared);
  }, [shared]);
}
