import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { serverNow } from '@/app/time/each-second';
import { journeyStageOf } from '../journey/journey-stage';
import { legLines } from '../legs/leg-ends';
import { busExtrasOf, ticketExtrasOf, transitLegsOf } from '../legs/leg-extras';
import {
  getTrackingStatusForLeg,
  isBookingStatusBookable,
  isBookingStatusCompleted,
  isLegCancelled,
  isLegFailed,
} from '../legs/leg-status';
import { asFollowed } from './data/followed-legs';

/** What a journey's tickets mean to the rider. If its legs differ, the first of these statuses counts. */
const TICKET_STATUSES = [
  'live',
  /** For a trip that is still to come. The code can be shown already. */
  'upcoming',
  /** Paid, with the code on its way. */
  'issuing',
  'used',
  'expired',
  'failed',
  'cancelled',
] as const;
export type TicketStatus = (typeof TICKET_STATUSES)[number];
/** The rider travels that leg without a ticket of this journey. */
export type LegTicketStatus = TicketStatus | 'unbought';

type JourneyStatus = JourneyInfoResp['journeyStatus'];
type TicketedLeg = Pick<LegInfo, 'bookingStatus' | 'legExtraInfo'> & { estimatedDuration?: number };

/** Whether there is a ticket to show at the gate or to the conductor. */
export const isTicketValid = (status: LegTicketStatus) => status === 'live' || status === 'upcoming';
/** Whether the rider may still travel on the tickets. */
export const isTicketGood = (status: LegTicketStatus) => isTicketValid(status) || status === 'issuing';

/** Whether a ticket that could be travelled on can't be any more. */
export const isTicketOver = (status: LegTicketStatus) => status === 'used' || status === 'expired';

/** Bookings that nobody has paid yet. */
const UNPAID = ['NEW', 'APPROVED', 'PAYMENT_PENDING'];
const HOUR_MS = 3_600_000;
/** How long after its planned arrival a late bus or train may still be waited for, or ridden on. */
export const LATEST_MS = HOUR_MS;

/** How far the rider has come on each line of a leg, which for a bus is one. */
const progressOf = ({ legExtraInfo: { contents } }: TicketedLeg) =>
  'routeInfo' in contents ? contents.routeInfo.map(line => line.trackingStatus) : [contents.trackingStatus];

/** Of a line that the rider has boarded. */
const BOARDED: readonly (string | undefined)[] = ['Ongoing', 'Finishing', 'ExitingStation', 'Finished'];

/** Whether the rider has gone in on that ticket: past the metro's gate, or into a vehicle. */
function hasEntered(leg: TicketedLeg) {
  const { tag, contents } = leg.bookingStatus;
  const isPastGate = tag === 'FRFSTicket' && (contents === 'INPROGRESS' || contents === 'USED');
  return (
    (leg.legExtraInfo.tag === 'Metro' && isPastGate) ||
    progressOf(leg).some(status => BOARDED.includes(status))
  );
}

/**
 * How long a rider may still be on the way once the time on the ticket has run out. That of a train or metro
 * tells until when they may set out, and that of a booked seat when the bus is due at their stop.
 */
function timeOnTheWay(leg: TicketedLeg) {
  if (progressOf(leg).at(-1) === 'Finished') return 0;
  if (busExtrasOf(leg)?.tripStartTime?.length) return LATEST_MS;
  if (leg.legExtraInfo.tag !== 'Subway' && !hasEntered(leg)) return 0;
  return (leg.estimatedDuration ?? 0) * 1000 + LATEST_MS;
}

/**
 * When the last of a leg's tickets is over: nobody can be on the way with it any more.
 * Nothing where no end is told. A train's ticket may tell it in hours.
 */
export function ticketEndOf(leg: TicketedLeg) {
  const { ticketValidity = [], ticketsCreatedAt = [] } = ticketExtrasOf(leg) ?? {};
  const hours =
    leg.legExtraInfo.tag === 'Subway' ? leg.legExtraInfo.contents.ticketValidityHours[0] : undefined;
  const ends = ticketValidity.map(end => Date.parse(end)).filter(Number.isFinite);
  if (ends.length === 0 && hours) ends.push(Date.parse(ticketsCreatedAt[0] ?? '') + hours * HOUR_MS);
  const end = Math.max(...ends);
  return Number.isFinite(end) ? end + timeOnTheWay(leg) : undefined;
}

function isIssued(leg: TicketedLeg, end: number | undefined) {
  if (leg.bookingStatus.tag === 'FRFSTicket' || ticketExtrasOf(leg)?.tickets?.length) return true;
  // The railway shows its tickets itself, so they come without a code.
  return leg.legExtraInfo.tag === 'Subway' && end !== undefined;
}

/**
 * Whether a ticket that counts as used may still be asked for: some count from boarding on. On a bus it is
 * shown during the ride, in a station at the way out.
 */
function isStillNeeded(leg: TicketedLeg) {
  if (leg.legExtraInfo.tag === 'Bus') return true;
  const hasBegun = !!legLines(leg)?.some(line => (line.trackingStatus ?? 'InPlan') !== 'InPlan');
  return hasBegun && getTrackingStatusForLeg(leg) !== 'Finished';
}

/** The state of one leg's ticket, from all that the backend tells. Missing facts never end a ticket. */
export function getLegTicketStatus(
  leg: TicketedLeg,
  journeyStatus?: JourneyStatus,
  now = serverNow(),
): LegTicketStatus {
  if (journeyStatus === 'CANCELLED' || isLegCancelled(leg)) return 'cancelled';
  if (journeyStatus === 'FAILED' || isLegFailed(leg)) return 'failed';
  const { tag, contents } = leg.bookingStatus;
  const isOver = journeyStageOf(journeyStatus) === 'ended';
  const end = ticketEndOf(leg);
  const hasTimeLeft = end === undefined ? journeyStatus === 'INPROGRESS' : end > now;
  if (isBookingStatusCompleted(leg.bookingStatus) && (isOver || !hasTimeLeft || !isStillNeeded(leg)))
    return 'used';
  const mayBeOnTheWay = end !== undefined && end > now && timeOnTheWay(leg) > 0;
  if ((contents === 'EXPIRED' && !mayBeOnTheWay) || (end !== undefined && end <= now)) return 'expired';
  if (isIssued(leg, end)) {
    if (isOver && end === undefined) return 'expired';
    return Date.parse(busExtrasOf(leg)?.tripStartTime?.[0] ?? '') > now ? 'upcoming' : 'live';
  }
  if (contents === 'CANCEL_INITIATED') return 'cancelled';
  if (tag !== 'FRFSBooking' || UNPAID.includes(contents)) return 'unbought';
  return isOver ? 'expired' : 'issuing';
}

/**
 * Whether the rider can book a leg. A ticket is on sale where there is none yet, or where the last one has
 * failed or was cancelled: never while it can still be used.
 */
export const canBookLeg = (leg: TicketedLeg) =>
  leg.bookingStatus.tag.startsWith('FRFS')
    ? ['unbought', 'failed', 'cancelled'].includes(getLegTicketStatus(leg))
    : isBookingStatusBookable(leg.bookingStatus);

/** Whether the rider is to buy a ticket for a leg, as after a start without one. */
export const needsTicket = (leg: LegInfo) =>
  !!leg.bookingAllowed && canBookLeg(leg) && !leg.hasApplicablePasses;

/** What several tickets are together. Rides without one say nothing of the others. */
export const leadingStatus = (statuses: readonly LegTicketStatus[]) =>
  TICKET_STATUSES.find(each => statuses.includes(each));

/** The state of a journey's tickets: they are live while one of them can still be used. */
export function getTicketStatus(
  {
    journeyStatus,
    legs,
    journeyId,
  }: Pick<JourneyInfoResp, 'journeyStatus' | 'legs'> & Partial<Pick<JourneyInfoResp, 'journeyId'>>,
  now = serverNow(),
): TicketStatus {
  const statuses = transitLegsOf(legs).map(leg =>
    getLegTicketStatus(asFollowed(leg, journeyId), journeyStatus, now),
  );
  const status = leadingStatus(statuses);
  if (status) return status;
  if (journeyStatus === 'CANCELLED') return 'cancelled';
  if (journeyStatus === 'FAILED') return 'failed';
  return journeyStageOf(journeyStatus) === 'ended' ? 'expired' : 'issuing';
}
