/*
 * Carries out what a link asks for: it reads the address into an intent and hands that to the
 * matching part of the app. followLink answers at once, while the work goes on in the background
 * and its errors end in quietly. Intents that need the home screen wait for it first, and rides to
 * a saved place then fetch the saved places again. Such a ride gives way if a newer search begins
 * during that wait.
 */
import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { selectSavedLocations } from '@/app/rider/user-selectors';
import { clearFront } from '@/app/routes/hold-front';
import { openByName } from '@/app/routes/open-by-name';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { triggerHomeAction } from '@/home/actions/home-actions';
import { offerPage } from '@/links/offer-page';
import { asUrl } from '@/links/parse-link';
import { setPendingOfferModal } from '@/payments/upi/upi-link-slice';
import { emitMissingShortcutLocation } from '@/places/saved/missing-shortcut-location';
import { refetchSavedLocations } from '@/places/saved/use-saved-locations';
import { markNewSearch, watchNewestSearch } from '@/places/search/start/newest-search';
import { type LinkIntent, linkIntent, type TravelMode } from './address/link-intent';
import { followSharedRide } from './follow-shared-ride';
import { openHome } from './open-home';
import { handleLocationShortcutAction, handleSearchShortcutAction } from './shortcuts';

const LONGEST_WAIT_MS = 3000;

/**
 * The rider may have moved, and changed the place on another device. Without an answer
 * in time, the known one counts.
 */
async function newestSavedLocations() {
  const known = selectSavedLocations(store.getState());
  // With nothing known there is nothing to fall back on, so this request gets no deadline.
  // Otherwise a late, failed or empty answer gives way to the known places after three seconds at
  // most.
  if (!known) return refetchSavedLocations();
  return (await deadline(LONGEST_WAIT_MS, refetchSavedLocations).catch(() => undefined)) ?? known;
}

async function rideToSavedPlace(destination: 'home' | 'work') {
  markNewSearch();
  const isNewestSearch = watchNewestSearch();
  const savedLocations = await newestSavedLocations();
  // The rider can begin another search while the places are being fetched. Going on regardless
  // would put this older trip in its place.
  if (!isNewestSearch()) return;
  if (!savedLocations) return tellFailure('SomethingWentWrongPleaseTryAgain');
  // Read after the wait, so that the trip starts from the location known now and not from the one
  // at the time of the link.
  const { currentLocation } = store.getState().session;
  const result = await handleLocationShortcutAction({
    savedLocations,
    destination,
    currentLocation,
    source: 'shortcut',
  });
  if (result.status === 'missingSavedLocation') emitMissingShortcutLocation(result.locationType);
}

/**
 * These are the inner screens of one navigator. Metro and Subway share a screen and differ only in
 * vehicleType.
 */
const ticketScreens: Record<TravelMode, { screen: string; params: object }> = {
  Bus: { screen: 'singleModeSearch', params: { bookingType: 'Bus', fallbackView: false } },
  Metro: { screen: 'metroSubwayBooking', params: { vehicleType: 'METRO' } },
  Subway: { screen: 'metroSubwayBooking', params: { vehicleType: 'SUBWAY' } },
};

async function follow(intent: LinkIntent) {
  switch (intent.wants) {
    case 'referral':
      // The home screen reads the link and offers its referral code.
      return dispatch(sessionActions.setDeepLinkUrl(intent.link));
    case 'offer': {
      // Loaded on demand, so the parser is fetched only once a link brings an offer.
      const { parseOfferModalContent } = await import('@/offers/modal/offer-modal-content');
      return dispatch(setPendingOfferModal(parseOfferModalContent(intent.offerModal)));
    }
    case 'search':
      // Awaited, so that the search is started only after openHome has finished.
      await openHome();
      return handleSearchShortcutAction('shortcut');
    case 'rideToSavedPlace':
      await openHome();
      return rideToSavedPlace(intent.destination);
    case 'rideToSharedPlace':
      return dispatch(sessionActions.setLocationFromIntent(intent.place));
    case 'ticket':
      clearFront();
      return openByName({
        screen: 'singleModeBookingNavigator',
        params: ticketScreens[intent.mode],
      });
    case 'sharedRide':
      return followSharedRide(intent.rideId, intent.page);
    case 'page':
      return offerPage(intent.address);
    case 'homeAction':
      // Loading the home screen clears earlier searches, so an action that begins a new one has to wait for
      // that.
      await import('@/home/HomeScreen');
      clearFront();
      return triggerHomeAction(intent.action, { actionData: intent.actionData, source: 'DEEP_LINK' });
  }
}

/** Does what an address wants of the app. False when that is nothing. */
export function followLink(address: string): boolean {
  const intent = linkIntent(address);
  // A shared text without a point has no intent, yet the rider expects something to happen. For
  // "/share?text=a%20place" a message is shown and the result is true, because the link has been
  // dealt with.
  const isShared = asUrl(address)?.pathname === '/share';
  if (intent) void quietly('The link was not followed:', () => follow(intent));
  else if (isShared) tellFailure('SharedPlaceNotFound');
  // True says that the link was taken on, not that it succeeded: follow may still be running or
  // fail later.
  return !!intent || isShared;
}
