/*
 * Opens public transport scenarios in the app for a developer: a transit search, a ride search
 * that also brings journeys, and a ready journey between two stops. The last one looks its stops
 * up in the mock network, so it waits for that to load before it navigates.
 */
import { goToJourneyDetails } from '@/app/routes/go-to-journey-details';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { startTransitSearch } from '@/home/actions/open-stage';
import { localName } from '@/maps/city/city-names';
import { startSearch } from '@/places/search/start/start-search';
import type { MockFeature } from '../mock-feature';
import { riderIsFound } from '../places/rider-is-found';
import { oneRideFlow } from '../tickets/one-ride-switch';
import { loadNetwork } from './world';

/**
 * The search is started first, and the transit flag is then set on the session.
 */
function searchRidesWithTransit() {
  startSearch({ source: 'developer_panel' });
  dispatch(sessionActions.setIsTransitEnabled(true));
}

/** Opens the journey between two stops of one kind, each by its code or its name. */
export async function planJourney(from: string, to: string) {
  const { stops } = await loadNetwork();
  // One name or place code can match several stops, so this gives a list for the caller to choose
  // from.
  const called = (wanted: string) =>
    stops.filter(({ placeCode, name }) => placeCode === wanted || name === localName(wanted));
  const originStop = called(from).at(0);
  // The first match for the origin settles the kind of vehicle, and the destination must share it.
  // A name that belongs to both a bus stop and a station thus can't pair a bus stop with a
  // station.
  const destinationStop = called(to).find(({ vehicleType }) => vehicleType === originStop?.vehicleType);
  const stopOf = (stop: typeof originStop) =>
    stop && { code: stop.placeCode, name: stop.name, lat: stop.lat, lon: stop.lon };
  goToJourneyDetails({
    originStop: stopOf(originStop),
    destinationStop: stopOf(destinationStop),
    vehicleType: originStop?.vehicleType,
    returnsToOpener: true,
  });
}

export const planningStories: NonNullable<MockFeature['stories']> = [
  {
    id: 'velka-transit',
    title: 'Public transport in Velka Rombu',
    hint: 'Try Whitefield. The sliders choose the modes',
    open: startTransitSearch,
  },
  {
    id: 'rides-and-transit',
    title: 'Journeys among the fares of a ride',
    hint: 'Try Whitefield',
    open: searchRidesWithTransit,
  },
  {
    id: 'train-journey',
    title: 'Reshape a journey by train',
    hint: 'Change the class or the route, and take an auto to the station',
    edition: 'ulvo',
    async open() {
      // The ride switch is set and the rider's position awaited before the journey opens, so that
      // its screen starts with both in place.
      oneRideFlow.set(false);
      await riderIsFound();
      await planJourney('BNC', 'HEB');
    },
  },
];
