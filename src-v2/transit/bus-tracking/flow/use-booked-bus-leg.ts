import { useIsFocused } from '@react-navigation/native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { getTrackingStatusForLeg } from '../../legs/leg-status';
import { loadJourney } from '../../live/engine/journey-actions';
import { busExtrasOf } from '../../tickets/data/leg-extras';
import type { BusTrackingParams } from '../tracking-params';

const REFRESH_MS = 10_000;

function isOnBoard(leg: LegInfo) {
  const { tag, contents } = leg.bookingStatus;
  const isTicketInUse = tag === 'FRFSTicket' && (contents === 'INPROGRESS' || contents === 'USED');
  return isTicketInUse || ['Ongoing', 'Finishing', 'ExitingStation'].includes(getTrackingStatusForLeg(leg));
}

/** The leg of the tracked ticket. It is fetched when the device lacks it, and all the time where conductors check riders in. */
export function useBookedBusLeg({ trackingMode, journeyId = '', legOrder }: BusTrackingParams) {
  const isBooked = trackingMode === 'PostBooking' && !!journeyId;
  const isFocused = useIsFocused();
  const leg = useAppSelector(state =>
    isBooked ? selectJourneyLegs(state, journeyId).find(({ order }) => order === legOrder) : undefined,
  );
  const refreshes = useAppSelector(
    state => selectAppConfig(state).flowConfig.busTrackingConfig.refreshBookedBusLeg,
  );

  usePolling({
    callApiFn: loadJourney,
    params: journeyId,
    pollingInterval: REFRESH_MS,
    postApiCall() {},
    enable: isBooked && isFocused && (refreshes || !leg),
  });

  const bus = leg && busExtrasOf(leg);
  return {
    leg,
    fleetNo: bus?.fleetNo,
    serviceTierType: bus?.selectedServiceTier?.serviceTierType,
    isCheckedIn: !!leg && isOnBoard(leg),
  };
}
