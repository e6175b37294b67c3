import { joinUrl } from '@/app/http/base-url';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { store } from '@/app/store/store';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { shareRideInvite } from '@/links/sharing/share-invite';

/** Where others can follow a ride, without the app. */
export const buildRideTrackLink = (websiteLink: string, rideId: string) =>
  joinUrl(websiteLink, `u?vp=shareRide&rideId=${encodeURIComponent(rideId)}`);

/** Lets the rider send someone the driver's name, the plate and a link to follow the ride. */
export function shareTrip(rideId: string) {
  const state = store.getState();
  const { flowConfig, constants } = selectAppConfig(state);
  const { driverName = '', vehicleNumber = '' } = selectRideDetailsWithId(state, rideId) ?? {};
  return shareRideInvite({
    currentCity: selectOperatingCity(state),
    referralCode: selectUserProfile(state)?.customerReferralCode ?? '',
    appName: selectAppReadableName(state),
    shareReferralLink: flowConfig.shareReferralLink,
    driverName,
    vehicleNumber,
    trackLink: buildRideTrackLink(constants.websiteLink, rideId),
  });
}
