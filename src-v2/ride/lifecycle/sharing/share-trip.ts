import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { joinUrl } from '@/app/http/base-url';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { type AppState, dispatch, store } from '@/app/store/store';
import { isYetToBegin, wayToPay } from '@/booking/booking-kind';
import { selectRideDetailsWithId } from '@/booking/ride-selectors';
import { selectBookingIdOfRide, selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { getDisplayableRideOtp } from '@/booking/use-ride';
import { isOwnRide } from '@/booking/who-rides';
import { selectAppConfig, selectAppReadableName } from '@/config/selectors';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { share, shareRideInvite } from '@/links/sharing/share-invite';
import { sharingTexts } from '@/safety/sharing/views/sharing-texts';
import { tellIfNotShared } from '@/safety/sharing/views/tell-if-not-shared';

/** Where others can follow a ride, without the app. */
export const buildRideTrackLink = (websiteLink: string, rideId: string) =>
  joinUrl(websiteLink, `u?vp=shareRide&rideId=${encodeURIComponent(rideId)}`);

/**
 * About a ride that the rider has booked for somebody else, who needs the code to start it, and the
 * fare where it is paid in cash.
 */
function othersRideMessage(state: AppState, rideId: string, trackLink: string) {
  const ride = selectRideDetailsWithId(state, rideId);
  const { otpCode, bookingDetails: booking } = selectBookingWithId(
    state,
    selectBookingIdOfRide(state, rideId),
  );
  const args = [ride?.driverName, trackLink, ride?.vehicleNumber];
  const message = getTranslationString(sharingTexts.OthersRideShareMessage, args);
  const code = isYetToBegin(ride) && getDisplayableRideOtp(ride, otpCode);
  const fare = booking && wayToPay(booking) === 'cash' && booking.estimatedFareWithCurrency;
  return [
    message,
    code && `${getTranslationString('OtpLabel')}: ${code}`,
    fare &&
      getTranslationString(sharingTexts.PassengerPaysCash, [
        formatCurrencyWithSymbol(fare.amount, fare.currency),
      ]),
  ]
    .filter(Boolean)
    .join('\n\n');
}

/** About the rider's own ride. */
function constructShareMessage(ride?: Partial<Pick<RideAPIEntity, 'id' | 'driverName' | 'vehicleNumber'>>) {
  const link = buildRideTrackLink(selectAppConfig(store.getState()).constants.websiteLink, ride?.id ?? '');
  return getTranslationString(sharingTexts.RideShareMessage, [
    ride?.driverName ?? '',
    link,
    ride?.vehicleNumber ?? '',
  ]);
}

const shareMessage = (message: string) =>
  tellIfNotShared(share({ title: getTranslationString('ShareRide'), message }, 'Failed to share the ride:'));

/**
 * Lets the rider send someone the driver's name, the plate and a link to follow the ride. Without
 * `invites`, the message says nothing of the app. The passenger of a ride that was booked for them
 * gets what they need to take it.
 */
export function shareTrip(rideId: string, { invites = true, isForPassenger = false } = {}) {
  const state = store.getState();
  const bookingId = selectBookingIdOfRide(state, rideId);
  dispatch(bookingActions.setIsLinkSent({ id: bookingId, payload: true }));
  if (isForPassenger) dispatch(bookingActions.setIsPassengerTold({ id: bookingId, payload: true }));
  const { flowConfig, constants } = selectAppConfig(state);
  const trackLink = buildRideTrackLink(constants.websiteLink, rideId);
  const ride = selectRideDetailsWithId(state, rideId);
  if (isForPassenger || !isOwnRide(state, bookingId))
    return shareMessage(othersRideMessage(state, rideId, trackLink));
  if (!invites) return shareMessage(constructShareMessage(ride));
  const { driverName = '', vehicleNumber = '' } = ride ?? {};
  const sent = shareRideInvite({
    currentCity: selectOperatingCity(state),
    referralCode: selectUserProfile(state)?.customerReferralCode ?? '',
    appName: selectAppReadableName(state),
    shareReferralLink: flowConfig.shareReferralLink,
    driverName,
    vehicleNumber,
    trackLink,
  });
  return tellIfNotShared(sent);
}
