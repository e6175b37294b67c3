import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { navigate, popTo } from '@/app/routes/navigate';
import { type LocationObject, latLongOf, type PickupGate, type SpecialLocation } from '@/app/session/places';
import { SearchInput } from '@/app/session/session-enums';
import { riderPoint } from '@/app/session/session-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isSoon, selectOwnRides, stageOf } from '@/booking/rides';
import { selectBookingDetailsWithId, selectBookingWithId } from '@/booking/store/booking-selectors';
import { isOwnRide } from '@/booking/who-rides';
import { selectLanguage } from '@/i18n/effective-language';
import '@/config/remote/remote-values-slice';
import { openGoogleMapsNavigation } from '@/links/sharing/google-maps';
import { transformGatesInfoFullToLocation } from '@/maps/zones/gate-place';
import { isLocValidCustomLocation, markNearestGates } from '@/maps/zones/zone-geometry';
import { startSearch } from '@/places/search/start/start-search';
import { buildSpecialZoneGateInfo, getPickupInstructions } from './pickup-instructions';

/** The gates to which there are walking directions, each with its steps. */
function gatesWithSteps(gates: readonly PickupGate[], here?: LocationObject | null, language?: string) {
  const zone = here?.specialLocation;
  return gates
    .map(gate => {
      const gateInfo = buildSpecialZoneGateInfo(zone, gate);
      return {
        gate,
        steps: getPickupInstructions({
          locationName: zone?.locationName,
          gateName: gate.name,
          language,
          gateInfo,
        }),
      };
    })
    .filter(({ steps }) => steps.length > 0);
}

/** Looks again when operators have changed the directions, which may arrive after the screen. */
export function useGatesWithSteps(gates: readonly PickupGate[], here?: LocationObject | null) {
  'use no memo'; // The compiler can't see that remote values change.
  useAppSelector(({ remoteValues }) => remoteValues.changes);
  return gatesWithSteps(gates, here, useAppSelector(selectLanguage));
}

/**
 * Where the ride begins that the rider has to get to: it comes for them, has come, or is
 * booked for the next half hour.
 */
function pickupToGoTo(state: AppState) {
  const soon = selectActiveBookingIds(state).filter(
    id => isSoon(selectBookingDetailsWithId(state, id)) && isOwnRide(state, id),
  );
  const ahead = [...selectOwnRides(state), ...soon]
    .map(id => selectBookingWithId(state, id))
    // The booking that names the driver may have yet to come.
    .find(({ bookingDetails }) => !bookingDetails || stageOf(bookingDetails) !== 'riding');
  return latLongOf(ahead?.bookedSource);
}

/**
 * Opens the way to where the rider's driver comes, or else to the nearest of
 * the gates, and a ride from there.
 */
export function openWayToPickup(zone: SpecialLocation, gates: PickupGate[]) {
  const state = store.getState();
  const pickup = pickupToGoTo(state);
  const explained = { ...zone, gatesInfo: gates };
  // There are no steps to this place.
  if (pickup && isLocValidCustomLocation(explained, pickup.lat, pickup.lon))
    return openGoogleMapsNavigation({ lat: pickup.lat, lng: pickup.lon }, [], 'walking');
  const from = pickup ?? riderPoint(state);
  navigate('pickupInstructions', {
    instructions: [],
    openMapsUri: '',
    showBooking: !pickup,
    gatesData: zone.gatesInfo,
    selectedGateId: from && markNearestGates(explained, from)?.id,
  });
}

/** Begins a search with the gate as its settled pickup. The destination is left to choose. */
export function searchFromGate(gate?: PickupGate, here?: LocationObject | null) {
  startSearch({ source: 'pickupInstruction' });
  if (gate && here) {
    const source = transformGatesInfoFullToLocation(gate, { resolved: here, edited: here, isPickup: true });
    dispatch(sessionActions.setSearchedSource(source));
  }
  dispatch(sessionActions.setSkipConfirmPickup(true));
  dispatch(sessionActions.setActiveInput(SearchInput.Destination));
  popTo('homeTab_homeScreen');
}
