import { BottomSheetStage, SearchType } from '@/app/session/session-enums';
import { startSearch } from '@/places/search/start/start-search';
import { replaceRailwaySdk } from '@/platform/railway/uts-service';
import type { MockFeature, Story } from '../mock-feature';
import { readout } from '../panel-controls';
import { riderIsFound } from '../places/rider-is-found';
import { planJourney } from '../transit/planning-stories';
import { oneRideFlow } from './one-ride-switch';
import { boughtJourneys } from './purchases';
import { railwayRoutes, railwayStandIn } from './railway-stand-in';
import { ticketRoutes } from './ticket-routes';
import { ticketSwitches } from './ticket-switches';

/**
 * `isOneRide` is true unless a story says otherwise. The train story and the journey story both go
 * from BNC to HEB and differ in this flag alone.
 */
const buying = (
  id: string,
  title: string,
  hint: string,
  [from, to]: [string, string],
  isOneRide = true,
): Story => ({
  id,
  title,
  hint,
  async open() {
    // Written in both cases, true or false, and before the planning, so that a value left by an
    // earlier story does not carry over into this one.
    oneRideFlow.set(isOneRide);
    await riderIsFound();
    await planJourney(from, to);
  },
});

const {
  nextConfirmation,
  isLate,
  noQuotes,
  routeMovesStop,
  railway,
  railwayIsSlow,
  railwayTokenMissing,
  codeIsNotSent,
} = ticketSwitches;

export const ticketSalesMock: MockFeature = {
  routes: [...ticketRoutes, ...railwayRoutes],
  install: () => replaceRailwaySdk(() => (railway.get() === 'missing' ? undefined : railwayStandIn)),
  panel: {
    subject: 'Tickets',
    sections: {
      'Buying a ticket': [
        oneRideFlow,
        nextConfirmation,
        isLate,
        noQuotes,
        routeMovesStop,
        readout(() => [`Journeys with tickets: ${boughtJourneys().length}`]),
      ],
      Railway: [railway, railwayIsSlow, railwayTokenMissing, codeIsNotSent],
    },
  },
  stories: [
    {
      id: 'buy-from-search',
      title: 'Search a station and buy the ride there',
      hint: 'Try Whitefield, and choose its metro station',
      async open() {
        await riderIsFound();
        startSearch({
          stage: BottomSheetStage.UniversalSearch,
          source: 'developer_panel',
          searchType: SearchType.PUBLIC_TRANSPORT,
        });
      },
    },
    buying('buy-metro', 'Buy a metro ticket', 'The payment page lets you choose how the bank answers', [
      'MGR',
      'ELC',
    ]),
    buying('buy-bus', 'Buy a bus ticket', 'Add a senior citizen for a discount', [
      'MG Road Metro',
      'Whitefield',
    ]),
    buying(
      'buy-train',
      'Buy a train ticket',
      'The railway’s answer is a switch under Tickets; it refuses the code 0000',
      ['BNC', 'HEB'],
    ),
    buying('buy-journey', 'Buy the tickets of a journey', 'Or start without a ticket', ['BNC', 'HEB'], false),
  ],
  controls: { boughtJourneys },
};
