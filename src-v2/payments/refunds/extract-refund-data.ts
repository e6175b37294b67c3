import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import { type BilledRefund, sumOfAmounts } from '../bill';
import {
  newestFirst,
  type RefundData,
  type RefundItem,
  toRideRefundData,
  toUnifiedRefundStatus,
} from './refund-data';
import type { UnifiedRefundStatus } from './refund-table';

export interface ExtractedRefundData {
  refundStatus?: UnifiedRefundStatus;
  shortRideId: string;
  refundAmount?: number;
  arn?: string;
  completedAt?: string;
  /** The newest first. */
  allRefundDetails?: RefundItem[];
}

const WORST_FIRST = ['REFUND_FAILURE', 'MANUAL_REVIEW', 'REFUND_PENDING', 'REFUND_SUCCESS'] as const;

/** For tickets, a refund that was called off or waits for the rider has no status. */
const statusOf = (status?: string) =>
  status === 'REFUND_CANCELED' || status === 'REFUND_REQUIRES_ACTION'
    ? undefined
    : toUnifiedRefundStatus(status);

/** The refunds of a leg's ticket, each once. */
export function refundsOfLeg({ legExtraInfo: info }: Pick<LegInfo, 'legExtraInfo'>) {
  if (info.tag === 'Taxi' || info.tag === 'Walk') return [];
  const { refund, refunds = [] } = info.contents;
  const all = refunds.length === 0 && refund ? [refund] : refunds;
  return [...new Map(all.map(each => [each.id, each])).values()];
}

function refundsOf(leg: LegInfo): RefundItem[] {
  const { journeyLegId, order, travelMode } = leg;
  return refundsOfLeg(leg).map(each => ({
    id: each.id ?? '',
    amount: each.amount,
    status: statusOf(each.status),
    arn: each.arn,
    completedAt: each.completedAt ?? each.updatedAt,
    createdAt: each.createdAt,
    legId: journeyLegId,
    legOrder: order,
    legTravelMode: travelMode,
  }));
}

/** The refunds of a journey's tickets as one, which has the worst status among them. */
export function extractRefundDataFromLegs(
  legs: readonly LegInfo[],
  shortId = '',
): ExtractedRefundData | undefined {
  const refunded = legs.filter(leg => refundsOf(leg).length > 0);
  const items = newestFirst(refunded.flatMap(refundsOf));
  const [latest] = items;
  if (!latest) return undefined;
  const fares = refunded.map(leg => ({ amount: leg.totalFare?.amount || leg.estimatedTotalFare?.amount }));
  return {
    refundStatus: WORST_FIRST.find(status => items.some(item => item.status === status)),
    shortRideId: shortId,
    refundAmount: sumOfAmounts(items) || sumOfAmounts(fares),
    arn: latest.arn,
    completedAt: latest.completedAt,
    allRefundDetails: items,
  };
}

/** The ride that tells of a refund itself, where it isn't among its booking's refunds. */
const refundedRide = ({ rideList }: BookingAPIEntity) =>
  rideList.find(each => each.refundRequestStatus || each.refundArn || each.refundCompletedAt);

/** All refunds for a ride, in the backend's words. */
export function refundsOfRide(booking: BookingAPIEntity): readonly BilledRefund[] {
  if (booking.refunds?.length) return booking.refunds;
  const ride = refundedRide(booking);
  return ride?.refundRequestStatus
    ? [{ amount: ride.computedPrice, status: ride.refundRequestStatus, completedAt: ride.refundCompletedAt }]
    : [];
}

function extractRefundData(booking: BookingAPIEntity) {
  const ride = refundedRide(booking);
  return (
    ride && {
      refundStatus: statusOf(ride.refundRequestStatus),
      refundAmount: ride.computedPrice,
      arn: ride.arn ?? ride.refundArn,
      completedAt: ride.refundCompletedAt ?? ride.completedAt,
    }
  );
}

/** What the refund sheet shows for a ride; nothing when no money comes back. */
export function toBookingRefundData(booking: BookingAPIEntity): RefundData | undefined {
  const { id: entityId, refunds } = booking;
  const { currency } = booking.estimatedFareWithCurrency;
  if (refunds?.length) return toRideRefundData(entityId, refunds, currency);
  const refund = extractRefundData(booking);
  return refund?.refundStatus && { entityType: 'RIDE', entityId, currency, refundDetails: [], ...refund };
}

/** What the refund sheet shows for a journey; nothing when none of its tickets has a refund. */
export function toJourneyRefundData(journey: JourneyInfoResp): RefundData | undefined {
  const summary = extractRefundDataFromLegs(journey.legs);
  if (!summary) return undefined;
  const { shortRideId: _, allRefundDetails: refundDetails = [], ...whole } = summary;
  const { currency } = journey.estimatedMinFare;
  return { entityType: 'JOURNEY', entityId: journey.journeyId, currency, refundDetails, ...whole };
}
