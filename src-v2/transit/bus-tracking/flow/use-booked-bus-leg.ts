import { useIsFocused } from '@react-navigation/native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { getTrackingStatusForLeg } from '../../legs/leg-status';
import { refreshStoredJourney } from '../../live/engine/journey-actions';
import { busExtrasOf } from '../../tickets/data/leg-extras';
import { type BusTrackingParams, buildBusTrackingNavParams } from '../tracking-params';

const REFRESH_MS = 10_000;
/** Once a minute is enough: another bus seldom takes over a trip, and a push message mostly reports it. */
const CHANGES_MS = 60_000;

const hasArrived = (leg: LegInfo | undefined) => !!leg && getTrackingStatusForLeg(leg) === 'Finished';

function isOnBoard(leg: LegInfo) {
  const { tag, contents } = leg.bookingStatus;
  const isTicketInUse = tag === 'FRFSTicket' && (contents === 'INPROGRESS' || contents === 'USED');
  return isTicketInUse || ['Ongoing', 'Finishing', 'ExitingStation'].includes(getTrackingStatusForLeg(leg));
}

/** The leg of the tracked ticket, as the backend has it now. It is asked for more often where conductors check riders in. */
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
    callApiFn: refreshStoredJourney,
    params: journeyId,
    pollingInterval: refreshes || !leg ? REFRESH_MS : CHANGES_MS,
    postApiCall() {},
    enable: isBooked && isFocused,
  });

  const bus = leg && busExtrasOf(leg);
  return {
    leg,
    /** The ticket's present bus and trip. An ordinary ticket has them only after the check-in. */
    bookedBus: bus && buildBusTrackingNavParams(bus, journeyId, leg.order),
    serviceTierType: bus?.selectedServiceTier?.serviceTierType,
    isCheckedIn: !!leg && (isOnBoard(leg) || hasArrived(leg)),
    hasArrived: hasArrived(leg),
  };
}
