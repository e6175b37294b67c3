/*
 * Plays both sides of a referral: the rider enters a friend's code, or earns because a friend took
 * a first ride. Entering a code marks the rider as new, and a listener on the scenario engine
 * waits for a completed ride to turn that mark into earnings. The panel's button adds earnings
 * directly, and the stories set the rider's record to the point where each side begins. The flag
 * hasTakenRide in that record links the route, the listener and the stories.
 */
import { referrer } from '@/api/samples/account';
import { navigate } from '@/app/routes/navigate';
import type { MockFeature } from '../mock-feature';
import { mockRider } from '../mock-rider';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { button, readout } from '../panel-controls';
import { changeProfile } from '../profile/change-profile';
import { startMockRide } from '../ride/ride-stories';
import { scenarioEngine } from '../scenario-engine';
import { payoutHistoryRoute } from './payout-history';
import { payoutIdIsNotSaved, payoutIdRoutes } from './payout-ids';

const UNKNOWN_CODE = 'NOCODE';
/** What each of two friends gets for the first ride of the one who was invited. */
const EARNED = 50;
const termsLink = 'https://www.rombu.example/referral-terms';

function applyReferral({ body }: MockRequest) {
  // Refused before the update, so an unknown code leaves the rider's record alone. The comparison
  // is exact, including upper and lower case.
  if (body.code === UNKNOWN_CODE) return refused(400, 'INVALID_REFERRAL_CODE', 'Nobody has this code');
  // Only riders who are new have one to enter.
  mockRider.update({ referralCode: body.code, hasTakenRide: false });
  return referrer;
}

/** Gives the rider 50 more in earnings. */
function earnByInviting() {
  // Earnings add up across presses: from the 100 that the invite story sets, one press gives 150.
  // A rider without earnings starts at 0.
  const earned = Number(mockRider.get().referralEarnings ?? 0);
  return changeProfile({ isPayoutEnabled: true, referralEarnings: earned + EARNED });
}

let isWatching = false;
/** Notes that an invited rider has taken a first ride, and what it earned, as soon as one is completed. */
function watchFirstRide() {
  const endFirstRide = () => {
    const isOver = scenarioEngine.getState().currentPhase === 'RIDE_COMPLETED';
    // The strict comparison leaves out riders whose flag was never set. The update then turns the
    // flag to true, so further notices in the same phase do not reward the ride again.
    if (isOver && mockRider.get().hasTakenRide === false)
      mockRider.update({ hasTakenRide: true, isPayoutEnabled: true, referredByEarnings: EARNED });
  };
  // Guards against a second listener if install runs more than once.
  if (!isWatching) scenarioEngine.subscribe(endFirstRide);
  isWatching = true;
}

/** Invitations, and the UPI id to which their earnings go. */
export const referralMock: MockFeature = {
  install: watchFirstRide,
  routes: [
    createRoute('POST', '/person/applyReferral', applyReferral),
    payoutHistoryRoute,
    ...payoutIdRoutes,
  ],
  demoSettings: {
    editions: {
      default: { screenConfig: { referralPayoutConfig: { youGet: EARNED, theyGet: EARNED, termsLink } } },
    },
  },
  controls: { payoutId: () => mockRider.get().payoutVpa },
  panel: {
    subject: 'Offers',
    sections: {
      Invitations: [
        button('A friend took a first ride: 50 to collect', earnByInviting),
        payoutIdIsNotSaved,
        readout(() => [
          `Nobody has the code ${UNKNOWN_CODE}`,
          'UPI IDs that begin with “wrong” don’t exist',
          `Paid to: ${mockRider.get().payoutVpa ?? 'no UPI ID yet'}`,
        ]),
      ],
    },
  },
  stories: [
    {
      id: 'invite',
      title: 'Invite friends, and collect what that earned',
      prepare: () => mockRider.update({ isPayoutEnabled: true, referralEarnings: 100 }),
      open: () => navigate('referralScreen'),
    },
    {
      id: 'uninvited',
      title: 'A rider who may enter a referral code',
      hint: 'Also opens from a link: /refer?referrer=utm_campaign%3DFRIEND1',
      prepare: () => mockRider.update({ referralCode: undefined, isPayoutEnabled: true }),
    },
    {
      id: 'first-ride',
      title: 'The first ride earns money',
      hint: 'Let it end and give stars, then say where the money should go',
      prepare() {
        // The flag has to be false by the time the ride completes, or watchFirstRide passes over
        // it. The ride begins under way, so little is left to play before the reward.
        mockRider.update({ hasTakenRide: false });
        startMockRide('RIDE_IN_PROGRESS');
      },
    },
  ],
};
