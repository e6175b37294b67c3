import { useEffect, useRef } from 'react';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { selectToken } from '@/app/rider/auth-slice';
import { selectShareNumberNoticeRideIds } from '@/app/rider/user-selectors';
import { userActions } from '@/app/rider/user-slice';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { useShareNumberConsent } from '@/safety/settings/use-share-number-consent';
import { selectNumberConsentAnnouncedWithId } from '../ride-selectors';
import { rideActions } from '../ride-slice';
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

/** Counts the rides on which the driver sees the rider's number, and says whether this one is to tell of it. */
export function useNumberConsentNotice(ride?: RideAPIEntity) {
  const sharing = useShareNumberConsent();
  const token = useAppSelector(selectToken);
  const schedule = useAppSelector(selectAppConfig).flowConfig.shareNumberNoticeConfig;
  const rideId = sharing.featureEnabled && ride?.status === 'NEW' ? ride.id : undefined;
  useShareNumberAutoOptIn(sharing, rideId);

  const isShared = sharing.consent === true && !sharing.isUpdating;
  const limit = shareNumberNoticeRideLimit(schedule);
  useEffect(() => {
    if (isShared && rideId)
      dispatch(userActions.recordShareNumberNoticeRide({ id: token, payload: { rideId, limit } }));
  }, [isShared, rideId, token, limit]);

  const index = useAppSelector(state => selectShareNumberNoticeRideIds(state).indexOf(rideId ?? ''));
  // A rider who has just turned it off must not read that the number is shared.
  return { visible: isShared && isShareNumberNoticeScheduled(index, schedule) };
}
