import { useEffect, useRef } from 'react';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { changeRider } from '@/app/rider/change-rider';
import { selectShareNumberNoticeRideIds } from '@/app/rider/user-selectors';
import { popTo } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { type AppState, dispatch } from '@/app/store/store';
import { selectNumberConsentAnnouncedWithId } from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { selectAppConfig } from '@/config/selectors';
import type { useShareNumberConsent } from '@/safety/settings/use-share-number-consent';
import { isShareNumberNoticeScheduled, shareNumberNoticeRideLimit } from './notice-schedule';

type Consent = ReturnType<typeof useShareNumberConsent>;

/** Opts in a rider who has never chosen, once for each time that the ride is shown. */
function useShareNumberAutoOptIn({ isLoaded, consent, setConsent }: Consent, rideId?: string) {
  const didAutoOptIn = useAppSelector(state => selectNumberConsentAnnouncedWithId(state, rideId));
  const hasTried = useRef(false);
  const isDue = !!rideId && !didAutoOptIn && isLoaded && consent === undefined;
  useEffect(() => {
    if (!isDue || hasTried.current) return;
    hasTried.current = true;
    void setConsent(true).then(isSaved => {
      if (isSaved) dispatch(rideActions.setNumberConsentAnnounced({ id: rideId, payload: true }));
    });
  }, [isDue, rideId, setConsent]);
}

/** The id of a ride on which the number can be shared: one whose driver is still coming. */
const sharingRideIdOf = ({ featureEnabled }: Consent, ride?: RideAPIEntity) =>
  featureEnabled && ride?.status === 'NEW' ? ride.id : undefined;

const isShareNumberNoticeEligible = ({ consent, isUpdating }: Consent) => consent === true && !isUpdating;

const selectSchedule = (state: AppState) => selectAppConfig(state).flowConfig.shareNumberNoticeConfig;

/** Opts the rider in, and counts the rides on which the driver sees the number. */
export function useNumberConsentNoticeEffects(sharing: Consent, ride?: RideAPIEntity) {
  const limit = shareNumberNoticeRideLimit(useAppSelector(selectSchedule));
  const rideId = sharingRideIdOf(sharing, ride);
  useShareNumberAutoOptIn(sharing, rideId);

  const isEligible = isShareNumberNoticeEligible(sharing);
  useEffect(() => {
    if (isEligible && rideId) changeRider.recordShareNumberNoticeRide({ rideId, limit });
  }, [isEligible, rideId, limit]);
}

/** Whether this ride is one of those that tell of the shared number. */
export function useNumberConsentNotice(sharing: Consent, ride?: RideAPIEntity) {
  const schedule = useAppSelector(selectSchedule);
  const rideId = sharingRideIdOf(sharing, ride) ?? '';
  const index = useAppSelector(state => selectShareNumberNoticeRideIds(state).indexOf(rideId));
  // A rider who has just turned it off must not read that the number is shared.
  const shouldShowNumberConsentNotice =
    isShareNumberNoticeEligible(sharing) && isShareNumberNoticeScheduled(index, schedule);
  return {
    visible: shouldShowNumberConsentNotice,
    onManage: () => popTo('preferenceDetailScreen', { id: 'shareNumber' }),
  };
}
