import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { showVelkaTransitPopup } from '@/home/actions/open-stage';
import { noteStageChange } from '@/home/forget-old-search';
import { startSearch } from '@/home/start-search';
import { goToJourneyDetails } from '@/transit/planning/go-to-journey-details';
import type { MockFeature } from '../mock-feature';
import { loadNetwork } from './world';

/** The home screen drops a search that it finds on starting, unless that is a recent one. */
const keepSearch = noteStageChange;

function searchRidesWithTransit() {
  startSearch({ source: 'developer_panel' });
  dispatch(sessionActions.setIsTransitEnabled(true));
}

/** Opens the journey between two stations, by their codes. */
export async function planJourney(fromCode: string, toCode: string) {
  const network = await loadNetwork(false);
  const [originStop, destinationStop] = [fromCode, toCode].map(code => network.stopsOfPlace(code)[0]);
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
    prepare: keepSearch,
    open: showVelkaTransitPopup,
  },
  {
    id: 'rides-and-transit',
    title: 'Journeys among the fares of a ride',
    hint: 'Try Whitefield',
    prepare: keepSearch,
    open: searchRidesWithTransit,
  },
  {
    id: 'train-journey',
    title: 'Reshape a journey by train',
    hint: 'Change the class or the route, and take an auto to the station',
    edition: 'ulvo',
    open: () => planJourney('BNC', 'HEB'),
  },
];
