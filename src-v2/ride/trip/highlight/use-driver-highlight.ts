/*
 * Keeps the driver's line of praise in the booking's store entry and hands it out while it is
 * still true. The profile, favourites, distance and service tier are gathered into facts and then
 * conditions; an effect chooses a message and stores it, and the next render reads it back. The
 * stored message is what is shown, never the fresh choice itself.
 */
import { useEffect } from 'react';
import { useIsNews } from '@/app/http/heard';
import { selectOperatingCity } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { isDriverAtPickupByArrival } from '@/booking/booking-kind';
import { selectPickupDistanceWithid } from '@/booking/ride-selectors';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';
import { useRide } from '@/booking/use-ride';
import { configManager } from '@/config/remote/config-manager';
import { useDriverFavoritesGetQuery } from '@/places/favourites/drivers/use-driver-favourite';
import { useKnowYourDriverRideIdGetQuery } from '../../driver/profile/driver-profile-endpoints';
import { chooseHighlight, conditionsOf, holdingConditionOf, logHighlight } from './driver-highlight';

/**
 * The one line that speaks well of the driver who is coming. It is stored, so
 * it stays while its reason holds.
 */
export function useDriverHighlight(bookingId: string) {
  const { booking, ride } = useRide(bookingId);
  const config = configManager.getDriverHighlightConfig(useAppSelector(selectOperatingCity));
  // Set only while the feature is on and the ride is new. Without it both queries are skipped,
  // nothing is chosen, and no line is returned.
  const rideId = config.enabled === true && ride?.status === 'NEW' ? ride.id : undefined;
  const profile = useKnowYourDriverRideIdGetQuery(
    { rideId: rideId ?? '', isImages: true },
    { skip: !rideId },
  );
  const favourites = useDriverFavoritesGetQuery(undefined, { skip: !rideId });
  // Choosing waits for the first answers, because a line picked on half the facts would then stay.
  // A repeated profile request with data at hand doesn't count as loading.
  const isLoading = (profile.isFetching && !profile.currentData) || favourites.isLoading;
  const kept = useAppSelector(state => selectBookingWithId(state, bookingId).driverHighlightMessage);
  // An unknown distance counts as infinite and a missing limit as -1, so lacking either one the
  // driver isn't near.
  const isNear = useAppSelector(
    state =>
      (selectPickupDistanceWithid(state, rideId) ?? Number.POSITIVE_INFINITY) <=
      (config.nearbyThresholdMeters ?? -1),
  );
  const isLive = useIsNews(`car ${rideId}`);
  const assignedTier = ride?.assignedServiceTierName;
  const facts = {
    profile: profile.currentData?.response,
    isFavourite: !!favourites.data?.some(({ driverPhone }) => driverPhone === ride?.driverNumber),
    isUpgrade: !!assignedTier && assignedTier !== booking?.serviceTierName,
    isNearby: isLive && isNear && !!ride && !isDriverAtPickupByArrival(ride),
  };
  const conditions = conditionsOf(facts, config);

  const isOff = config.enabled !== true;
  useEffect(() => {
    if (isOff && ride?.status === 'NEW') logHighlight(ride.id, 'Feature disabled in config');
  }, [isOff, ride?.status, ride?.id]);
  // The conditions may be a new array after each render, so this can run often. Storing only a
  // changed message keeps it from setting off itself without end.
  useEffect(() => {
    if (!rideId || isLoading) return;
    const message = chooseHighlight(rideId, conditions, kept);
    if (message !== kept)
      dispatch(bookingActions.setDriverHighlightMessage({ id: bookingId, payload: message }));
  }, [rideId, isLoading, conditions, kept, bookingId]);

  // Checked again here, since a message may have lost its reason before the effect has replaced
  // it. In that moment nothing is shown.
  const conditionType = rideId && holdingConditionOf(conditions, kept)?.type;
  return kept && conditionType ? { message: kept, conditionType } : undefined;
}
