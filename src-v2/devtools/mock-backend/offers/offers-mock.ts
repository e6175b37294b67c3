/*
 * Joins offer lists, ads and vouchers to the mock backend and keeps count of the offers that rides
 * use. Once installed, it listens to the scenario engine; when a ride is completed, the offers in
 * its booking go to `countUse`, whose stored totals the offer routes report. The stories write to
 * the same store before their screens open.
 */
import { quietly } from '@/app/async/quietly';
import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { mockSwitch, readout } from '../panel-controls';
import { startMockRide } from '../ride/ride-stories';
import { currentBooking } from '../ride/routes/booking-routes';
import { scenarioEngine } from '../scenario-engine';
import { adNetworkAnswers, replaceAdNetwork } from './ad-network';
import { adRoutes, countedImpressions, hasNoAds, mapAdKind } from './ad-server';
import { homeOffers, newerOffersList } from './home-offers';
import { rewards } from './rewards';
import { countUse, offersFor, usedOffers } from './ride-offers';

const hasNoRewards = mockSwitch('hasNoRewards', 'No reward is unlocked yet');

/**
 * Runs at each change of the scenario, so it may meet the same completed ride several times. That
 * adds nothing, because `countUse` skips a ride id equal to the last one it counted for that
 * offer.
 */
async function countOffer() {
  const { currentPhase, rideId } = scenarioEngine.getState();
  if (currentPhase !== 'RIDE_COMPLETED' || !rideId) return;
  const [ride] = (await currentBooking()).rideList;
  // A booking without a ride or without offers leaves nothing to loop over.
  for (const { offerId, amountSaved } of ride?.selectedOffers?.offers ?? [])
    countUse(offerId, amountSaved, rideId);
}

/**
 * Installation can happen many times, and this flag keeps it to one subscription. It is never
 * reset.
 */
let isCounting = false;
function countUses() {
  if (!isCounting) scenarioEngine.subscribe(() => void quietly('The offer was not counted:', countOffer));
  isCounting = true;
}

/** The rider's third ride with the cashback of the first five. */
function rideWithCashback(phase: Parameters<typeof startMockRide>[0]) {
  // The ids must differ, or the second use would be skipped. From an empty store this gives 2 uses
  // and ₹50 saved, which leaves 3 of the 5 open. It relies on that empty store: `countUse`
  // compares only with the last ride, so a second run would count both again.
  for (const rideId of ['earlier-1', 'earlier-2']) countUse('first-five', 25, rideId);
  // `DONE` starts no ride and leaves just the two past uses. Otherwise the trip names its offer by
  // id; being cashback, it takes nothing off the fare itself.
  if (phase !== 'DONE') startMockRide(phase, { selectedOfferId: 'first-five' });
}

/** Offers, coupons, ads and rewards. */
export const offersMock: MockFeature = {
  install() {
    countUses();
    replaceAdNetwork();
  },
  routes: [
    createRoute('GET', '/offers/list/v2', ({ query }) => homeOffers(Number(query.get('amount')))),
    createRoute('GET', '/offers/list', ({ query }) => offersFor(Number(query.get('amount'))).offerListResp),
    createRoute('GET', '/offers/applied', () => usedOffers()),
    createRoute('GET', '/rewards', () => (hasNoRewards.get() ? [] : rewards())),
    ...adRoutes,
  ],
  panel: {
    subject: 'Offers',
    sections: {
      Codes: [
        readout(() => [
          'CITY20: 20% off any ride',
          'CABS25: 25% off cabs',
          'FRIEND30: 30% off, in no list',
          'FIRSTFIVE: ₹25 cashback, on by itself',
        ]),
      ],
      'The newer list of offers': [newerOffersList],
      Ads: [hasNoAds, adNetworkAnswers, mapAdKind, countedImpressions],
      Rewards: [hasNoRewards],
    },
  },
  stories: [
    {
      id: 'offers',
      title: 'Offers, and what they have earned',
      prepare: () => rideWithCashback('DONE'),
      open: () => navigate('offersScreen'),
    },
    { id: 'rewards', title: 'Vouchers from rides', open: () => navigate('myRewardsScreen') },
    {
      id: 'ride-cashback',
      title: 'A ride that earns cashback',
      hint: 'The card in the sheet asks where the money should go',
      prepare: () => rideWithCashback('RIDE_IN_PROGRESS'),
    },
    {
      id: 'rate-cashback',
      title: 'A ride has earned cashback',
      prepare: () => rideWithCashback('RATING_PENDING'),
    },
  ],
};
