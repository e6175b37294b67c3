import type { MockFeature } from '../mock-feature';
import { createRoute } from '../mock-routes';
import { mockSwitch, readout } from '../panel-controls';
import { currentBooking } from '../ride/routes/booking-routes';
import { scenarioEngine } from '../scenario-engine';
import { adNetworkAnswers, replaceAdNetwork } from './ad-network';
import { adRoutes, countedImpressions, hasNoAds, mapAdKind } from './ad-server';
import { rewards } from './rewards';
import { countUse, offersFor, usedOffers } from './ride-offers';

const hasNoRewards = mockSwitch('hasNoRewards', 'No reward is unlocked yet');

async function countOffer() {
  const { currentPhase, rideId } = scenarioEngine.getState();
  if (currentPhase !== 'RIDE_COMPLETED' || !rideId) return;
  const [ride] = (await currentBooking()).rideList;
  for (const { offerId, amountSaved } of ride?.selectedOffers?.offers ?? [])
    countUse(offerId, amountSaved, rideId);
}

let isCounting = false;
function countUses() {
  if (!isCounting) scenarioEngine.subscribe(() => void countOffer());
  isCounting = true;
}

/** Offers, coupons, ads and rewards. */
export const offersMock: MockFeature = {
  install() {
    countUses();
    replaceAdNetwork();
  },
  routes: [
    createRoute('GET', '/offers/list/v2', ({ query }) => offersFor(Number(query.get('amount')))),
    createRoute('GET', '/offers/list', ({ query }) => offersFor(Number(query.get('amount'))).offerListResp),
    createRoute('GET', '/offers/applied', () => usedOffers()),
    createRoute('GET', '/rewards', () => (hasNoRewards.get() ? [] : rewards())),
    ...adRoutes,
  ],
  demoSettings: {
    appConfig: {
      adsConfig: { enabled: true, googleAdsEnabled: true },
      uiConfig: { showApplyCouponBar: true },
    },
  },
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
      Ads: [hasNoAds, adNetworkAnswers, mapAdKind, countedImpressions],
      Rewards: [hasNoRewards],
    },
  },
  stories: [],
};
