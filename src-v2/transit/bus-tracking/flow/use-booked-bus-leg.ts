import { useIsFocused } from '@react-navigation/native';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { usePolling } from '@/app/async/use-polling';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { useOverTime } from '@/app/time/use-over-time';
import { selectAppConfig } from '@/config/selectors';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import { type BusTrackingParams, buildBusTrackingNavParams } from '../../buses/tracking-params';
import { selectJourneyLegs } from '../../journey/journey-selectors';
import { selectLiveJourney } from '../../journey/live-journey-slice';
import { busExtrasOf } from '../../legs/leg-extras';
import { createLegOrder } from '../../legs/leg-order';
import { getTrackingStatusForLeg, isOnPass, type TrackingStatus } from '../../legs/leg-status';
import { refreshStoredJourney } from '../../live/engine/journey-actions';
import { trackingStatusOf } from '../../tickets/data/followed-legs';
import { getLegTicketStatus, needsTicket } from '../../tickets/ticket-status';

const REFRESH_MS = 10_000;
/** Once a minute is enough: another bus seldom takes over a trip, and a push message mostly reports it. */
const CHANGES_MS = 60_000;

const BOARDED: readonly TrackingStatus[] = ['Ongoing', 'Finishing', 'ExitingStation', 'Finished'];

/** A booking is confirmed before its ticket is there. */
const UNUSED = ['ACTIVE', 'CONFIRMED', 'RESCHEDULED', 'TECHNICAL_CANCEL_REJECTED'];

function isTicketInUse({ bookingStatus: { tag, contents } }: LegInfo) {
  return tag === 'FRFSTicket' && (contents === 'INPROGRESS' || contents === 'USED');
}

/**
 * How far the rider has come, as the backend has it and as this phone has followed
 * them: it knows first, and offline.
 */
const progressOf = (state: AppState, journeyId: string, leg: LegInfo | undefined): TrackingStatus[] =>
  leg
    ? [
        getTrackingStatusForLeg(leg),
        trackingStatusOf(selectLiveJourney(state, journeyId).progress[createLegOrder(leg)]?.vehicleState),
      ]
    : [];

/**
 * The leg of the tracked ticket, as the backend has it now. It is asked for more often
 * where conductors check riders in.
 */
export function useBookedBusLeg({ trackingMode, journeyId = '', legOrder }: BusTrackingParams) {
  const isBooked = trackingMode === 'PostBooking' && !!journeyId;
  const isFocused = useIsFocused();
  const leg = useAppSelector(state =>
    isBooked ? selectJourneyLegs(state, journeyId).find(({ order }) => order === legOrder) : undefined,
  );
  const progress = useAppSelector(state => progressOf(state, journeyId, leg).join()).split(',');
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
  const serviceTierType = bus?.selectedServiceTier?.serviceTierType;
  // A booked seat names its bus from the start, any other ticket the one on which it was activated.
  const isActivated = !!bus?.fleetNo && !isPrebookedBusTier(serviceTierType);
  const isCheckedIn = !!leg && (isTicketInUse(leg) || BOARDED.some(each => progress.includes(each)));
  const hasExpired = useOverTime(() => !!leg && getLegTicketStatus(leg) === 'expired');
  const isWithoutTicket = !!leg && (needsTicket(leg) || (hasExpired && !isCheckedIn));
  const isUnused = !!leg && UNUSED.includes(leg.bookingStatus.contents);
  return {
    leg,
    /** The ticket's present bus and trip. An ordinary ticket has them only after the check-in. */
    bookedBus: bus && buildBusTrackingNavParams(bus, journeyId, leg.order),
    serviceTierType,
    isOnPass: !!leg && isOnPass(leg),
    isWithoutTicket,
    isCheckedIn,
    /** Being on board doesn't activate a ticket. Without an unused one, there is nothing left to do there. */
    hasToCheckIn: !isWithoutTicket && !isActivated && (isUnused || !isCheckedIn),
    hasArrived: progress.includes('Finished'),
  };
}
