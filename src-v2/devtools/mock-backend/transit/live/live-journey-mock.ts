/*
 * Ties live journeys into the mock backend's panel, stories and controls. Starting a paid journey
 * buys it, clears the dismissed pop-ups, sets travel going and only then opens the live screen.
 * The travel button and the readout work on the journey whose id the app's session holds, and the
 * readout shows the tracking stored on its legs.
 */
import { navigate } from '@/app/routes/navigate';
import { deleteItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { goToLiveJourney } from '@/transit/live/exits';
import type { MockFeature, Story } from '../../mock-feature';
import { button, opener, readout } from '../../panel-controls';
import { storedJourneys } from '../journeys/stored-journeys';
import { buyDemoJourney, type DemoJourney } from './demo-journeys';
import { liveRoutes, refuseCompletion } from './live-routes';
import { travel, travelFixes, travelPaused } from './travel';

async function startPaidJourney(kind: DemoJourney) {
  const journeyId = await buyDemoJourney(kind);
  // Each story counts its journeys anew, and the device remembers pop-ups by the journey's id.
  deleteItem('DISMISSED_LIVE_JOURNEY_POPUP_IDS');
  // Both the purchase and this start are awaited, so if either fails the app stays on the screen
  // where it was.
  await travel.start(journeyId);
  goToLiveJourney(journeyId);
}

/**
 * Read from the store at each call, since another journey may have become the live one in the
 * meantime.
 */
const liveJourneyId = () => store.getState().session.liveJourneyId ?? '';
const travelLiveJourney = () => travel.start(liveJourneyId());

/** What the backend was last told of each leg, and of each line of a leg with a change. */
const trackingStatuses = (journeyId = liveJourneyId()) =>
  storedJourneys.get(journeyId)?.legs.map(
    ({ mode, tracking = {} }) =>
      `${mode}: ${
        Object.values(tracking)
          .map(({ status }) => status)
          .join(', ') || 'InPlan'
      }`,
  ) ?? [];

/**
 * The kind gives both the story's id and the journey that it opens, so the two can't drift apart.
 */
const story = (kind: DemoJourney, title: string, edition?: Story['edition']): Story => ({
  id: `live-${kind}`,
  title,
  edition,
  hint: 'Press "Next step" under Travel, on the Transit page',
  open: () => startPaidJourney(kind),
});

/**
 * The panel, the stories and the controls call the same functions, so a journey starts in the same
 * way from each. The panel starts the metro journey, and the bus one, which has no story, can be
 * started through `startPaidJourney` in the controls.
 */
export const liveJourneyMock: MockFeature = {
  routes: liveRoutes,
  install: travel.resume,
  panel: {
    subject: 'Transit',
    sections: {
      'Live journey': [
        opener('Start a paid journey', () => startPaidJourney('metro')),
        opener('Journey simulation', () => navigate('journeySimulation')),
        refuseCompletion,
        readout(trackingStatuses),
      ],
      Travel: [
        button('Travel the live journey', travelLiveJourney),
        button('Next step', travel.nextStep),
        button('Miss the vehicle', travel.missVehicle),
        travelPaused,
        travelFixes,
      ],
    },
  },
  stories: [
    story('metro', 'Follow a journey by metro and bus', 'ulvo'),
    story('train', 'Follow a journey by suburban train', 'ulvo'),
    story('auto', 'Follow a journey with autos to and from the metro'),
  ],
  controls: {
    startPaidJourney,
    travelLiveJourney,
    travelNextStep: travel.nextStep,
    missVehicle: travel.missVehicle,
    trackingStatuses,
  },
};
