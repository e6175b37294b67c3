/*
 * Asks the backend whose ride it is and turns either outcome into a function that opens something.
 * That function goes to the lead begun beforehand, which settles when it runs.
 */
import { answerOf } from '@/app/http/answer-of';
import { mayGetThroughLater } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { clearFront } from '@/app/routes/hold-front';
import { navigate } from '@/app/routes/navigate';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import { openInBrowser } from '@/platform/links/incoming-links';
import { selectPersonOf } from '@/ride/safety/follow/calls-for-help';
import { followRideApi } from '@/ride/safety/follow/follow-ride-api';
import { followTexts } from '@/ride/safety/follow/follow-texts';
import { sharerTexts } from '@/ride/safety/follow/sharers/sharer-texts';
import { beginIncomingLead } from '../lead-on';

const customerOf = (rideId: string) =>
  answerOf(
    dispatch(
      followRideApi.endpoints.followRideRideIdCustomerDetailsGet.initiate({ rideId }, { forceRefetch: true }),
    ),
  );

/**
 * Shows a ride that somebody has shared by a link. If the backend doesn't let this rider follow it in the
 * app, its public page opens in the browser.
 */
export async function followSharedRide(rideId: string, page: string) {
  // Begun before the request, so that the lead spans the whole wait for the answer.
  const lead = beginIncomingLead();
  // Neither handler opens anything itself. A refusal also becomes a function, so the lead is
  // completed in both cases.
  const open = await customerOf(rideId).then(
    ({ personId = '', bookingId, customerName: name, customerPhone }) =>
      () => {
        const follower = { personId, bookingId, name, mobileNumber: customerPhone };
        // Fills in only an empty id: 'p-1' from the backend stays, while a missing one is looked
        // up when the ride opens, with what the store knows by then.
        follower.personId ||= selectPersonOf(store.getState(), follower);
        clearFront();
        navigate('followRide', { mode: 'RIDE', defaultFollower: follower });
      },
    error => {
      // The error is kept for later: if the browser fails too, it decides between asking for
      // another try and saying that the ride wasn't found.
      logger.info('[DeepLinkHandler] A shared ride opens in the browser:', error);
      return () =>
        openInBrowser(page).catch(() =>
          mayGetThroughLater(error)
            ? tellFailure('SomethingWentWrongPleaseTryAgain')
            : navigate('EndInfoScreen', { mainTextKey: 'RideNotFound' }),
        );
    },
  );
  await lead(sharerTexts.SharedWithYou, followTexts.FollowThem, open);
}
