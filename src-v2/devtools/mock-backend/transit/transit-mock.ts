/*
 * Puts together the public transport part of the mock backend: routes that answer requests, a
 * panel of switches, stories that set up a situation, and controls that can be called by name. The
 * panel shows the same switch objects that the transit code reads when it works out an answer, so
 * a flip there takes effect without further wiring here. Publishing passes through one stored
 * revision number, which the version readout then shows again.
 */
import { startTransitSearch } from '@/home/actions/open-stage';
import { openTransitSearch } from '@/places/search/start/open-transit-search';
import type { MockFeature } from '../mock-feature';
import { button, opener, readout } from '../panel-controls';
import { storedJourneys } from './journeys/stored-journeys';
import { planJourney, planningStories } from './planning-stories';
import { departureRoutes } from './routes/departure-routes';
import { journeyRoutes } from './routes/journey-routes';
import { legRoutes } from './routes/leg-routes';
import { nearbyBusRoutes } from './routes/nearby-bus-routes';
import { networkRoutes } from './routes/network-routes';
import { popularPlaceRoutes } from './routes/popular-place-routes';
import { publishedData, transitDataVersion, transitSwitches } from './transit-switches';

const {
  searchOutcome,
  refuseLegChange,
  faresComeLater,
  railClosed,
  noLiveData,
  busesLate,
  nearbyBusesFail,
  largeNetwork,
} = transitSwitches;

/**
 * The revision is read at the moment of the call, so repeated presses keep counting up. From
 * revision 1 the version goes from `bangalore-1` to `bangalore-2`.
 */
const publishTransitData = () => publishedData.set({ revision: publishedData.get().revision + 1 });

export const transitMock: MockFeature = {
  routes: [
    ...networkRoutes,
    ...departureRoutes,
    ...journeyRoutes,
    ...legRoutes,
    ...popularPlaceRoutes,
    ...nearbyBusRoutes,
  ],
  panel: {
    subject: 'Transit',
    sections: {
      Journeys: [
        opener('Search by public transport', startTransitSearch),
        searchOutcome,
        refuseLegChange,
        faresComeLater,
      ],
      'Buses and trains': [railClosed, noLiveData, busesLate, nearbyBusesFail],
      'Stops and routes': [
        readout(() => [`Version ${transitDataVersion()}`]),
        button('Publish a new version', publishTransitData),
        largeNetwork,
      ],
    },
  },
  stories: [
    {
      id: 'transit',
      title: 'Plan a journey by metro, bus and train',
      hint: 'Press "Where are you going?", then try Whitefield, Electronic City, the station code KJM or the bus 335E',
      edition: 'ulvo',
    },
    {
      id: 'transit-night',
      title: 'The last train has gone',
      hint: 'Only buses run. Plan a journey to Whitefield',
      edition: 'ulvo',
      // This is the switch that the panel shows too, so the railways can be opened again there
      // while the story runs.
      prepare: () => railClosed.set(true),
    },
    ...planningStories,
  ],
  controls: {
    // Wrapped so that the search gets 'devtools' as its argument, whatever the caller passes.
    openTransitSearch: () => openTransitSearch('devtools'),
    planJourney,
    publishTransitData,
    storedJourneys: storedJourneys.all,
  },
};
