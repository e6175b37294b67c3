import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { navigate } from '@/app/routes/navigate';
import { dispatch } from '@/app/store/store';
import { openInBrowser } from '@/platform/links/incoming-links';
import { followRideApi } from '@/ride/safety/follow/follow-ride-api';

const customerOf = (rideId: string) =>
  answerOf(
    dispatch(
      followRideApi.endpoints.followRideRideIdCustomerDetailsGet.initiate({ rideId }, { forceRefetch: true }),
    ),
  );

/**
 * Shows the ride that somebody has shared by its link. Whom the backend doesn't let follow it in the app sees the page
 * that everyone else sees.
 */
export async function followSharedRide(rideId: string, page: string) {
  try {
    const { personId = '', bookingId, customerName: name, customerPhone } = await customerOf(rideId);
    const follower = { personId, bookingId, name, mobileNumber: customerPhone };
    navigate('followRide', { mode: 'RIDE', defaultFollower: follower });
  } catch (error) {
    logger.info('[DeepLinkHandler] A shared ride opens in the browser:', error);
    await openInBrowser(page).catch(() => navigate('EndInfoScreen', { mainTextKey: 'RideNotFound' }));
  }
}
