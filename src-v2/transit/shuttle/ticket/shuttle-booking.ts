/*
 * Turns a journey into the flat record that the ticket, its map, its tracking and its check-in
 * read. The adapter takes the copy of the journey from the booking list if there is one, finds its
 * first bus leg and fills the record from the leg, the bus details and the journey. Texts that are
 * unknown become empty strings, while unknown moments and places stay undefined, so readers can
 * test for them.
 */
import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { JourneyInfoResp, LegInfo } from '@/api/entities/transit/journeys';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import type { BookingListResV2 } from '@/app/endpoints/booking-list-v2';
import { twoDigits } from '@/app/time/date-texts';
import { isPrebookedBusTier } from '../../buses/premium/premium-routes';
import { formatClockTime, toEpochMs } from './ticket-times';

/**
 * The record's type is derived from this object, which is why the undefined fields carry a cast:
 * without it their type would be undefined alone and no value would fit.
 */
export const EMPTY_SHUTTLE_BOOKING = {
  destinationName: '',
  pickupName: '',
  pickupTime: '',
  dropTime: '',
  bookedPickupEpochMs: undefined as number | undefined,
  bookedDropEpochMs: undefined as number | undefined,
  busTagNumber: '',
  riderCount: '',
  arrivalTime: '',
  driverName: '',
  routeCode: '',
  cityName: '',
  originStopCode: '',
  pickupLatitude: undefined as number | undefined,
  pickupLongitude: undefined as number | undefined,
  destinationStopCode: '',
  dropLatitude: undefined as number | undefined,
  dropLongitude: undefined as number | undefined,
  driverMobileNumber: '',
  vehicleNumber: '',
  tripId: undefined as string | undefined,
  bookedStopETA: undefined as readonly string[] | undefined,
  tripStartTime: undefined as readonly string[] | undefined,
  isCheckedIn: false,
  isReschedulable: false,
  remainingRescheduleCount: 0,
  leg: undefined as LegInfo | undefined,
  legOrder: 0,
};

/** What the ticket, its tracking, its map and its check-in know of a booked shuttle seat. */
export type ShuttleBooking = typeof EMPTY_SHUTTLE_BOOKING;

/** A seat on a trip that isn't known yet, as after it has moved. */
export const withoutTrip = (booking: ShuttleBooking): ShuttleBooking => ({
  ...booking,
  pickupTime: '',
  dropTime: '',
  bookedPickupEpochMs: undefined,
  bookedDropEpochMs: undefined,
  busTagNumber: '',
  arrivalTime: '',
  driverName: '',
  driverMobileNumber: '',
  vehicleNumber: '',
  tripId: undefined,
  bookedStopETA: undefined,
  tripStartTime: undefined,
});

/** The list's copy of a journey, which is fresher than the one at hand. */
function pickJourney(list: BookingListResV2 | undefined, journey: JourneyInfoResp): JourneyInfoResp {
  // Other kinds of entries can stand in the list, so the tag is checked before the id is read.
  const listed = list?.list.find(
    entry => entry.tag === 'MultiModalRide' && entry.contents.journeyId === journey.journeyId,
  );
  // The tag is tested again because find doesn't narrow the type of its result here. It also
  // covers a list that is missing or lacks this journey.
  return listed?.tag === 'MultiModalRide' ? listed.contents : journey;
}

/**
 * Both tag and contents must match: a used ticket, or a ride that just waits for feedback, counts
 * as checked in.
 */
export const readIsCheckedIn = ({ bookingStatus: { tag, contents } }: Pick<LegInfo, 'bookingStatus'>) =>
  (tag === 'FRFSTicket' && contents === 'USED') || (tag === 'Feedback' && contents === 'FEEDBACK_PENDING');

function riderCountOf({ categories = [], tickets = [] }: BusLegExtraInfo) {
  // Quantities of 2, 1 and none add up to 3 and show as 03. If the sum is 0, the tickets are
  // counted instead, so four tickets give 04; with neither, the text is empty.
  const riders = categories.reduce((sum, each) => sum + (each.categorySelectedQuantity ?? 0), 0);
  const count = riders > 0 ? riders : tickets.length;
  return count > 0 ? twoDigits(count) : '';
}

/**
 * An empty name falls through to the address too, which ?? wouldn't do.
 */
const nameOf = ({ name, address }: FRFSStationAPI) => name || address || '';

function findBusLeg(legs: readonly LegInfo[]) {
  for (const leg of legs) {
    const { legExtraInfo: info } = leg;
    if (info.tag === 'Bus') return { leg, bus: info.contents };
  }
  return undefined;
}

/** A journey without a bus gives the empty record. */
export function shuttleBookingAdapter(
  list: BookingListResV2 | undefined,
  givenJourney: JourneyInfoResp,
): ShuttleBooking {
  const journey = pickJourney(list, givenJourney);
  const found = findBusLeg(journey.legs);
  // Its leg is undefined, which readers such as useBookingChanges take as having no booking. The
  // same object is returned each time, so it must not be changed.
  if (!found) return EMPTY_SHUTTLE_BOOKING;
  const { leg, bus } = found;
  const { originStop, destinationStop } = bus;
  // The trip's own start is preferred to the leg's, and that to the journey's. Empty strings are
  // passed over as well.
  const pickupAt = bus.tripStartTime?.[0] || leg.startTime || journey.startTime;
  const dropAt = journey.endTime || bus.ticketValidity?.[0];
  // The trip's id is kept only for tiers whose seats are booked in advance; for other buses it is
  // dropped even when the bus has one.
  return {
    ...EMPTY_SHUTTLE_BOOKING,
    destinationName: nameOf(destinationStop),
    pickupName: nameOf(originStop),
    pickupTime: formatClockTime(pickupAt),
    dropTime: formatClockTime(dropAt),
    bookedPickupEpochMs: toEpochMs(pickupAt),
    bookedDropEpochMs: toEpochMs(dropAt),
    busTagNumber: bus.busTagNumber ?? '',
    riderCount: riderCountOf(bus),
    arrivalTime: formatClockTime(bus.bookedStopETA?.[0]),
    driverName: bus.driverName ?? '',
    routeCode: bus.routeCode ?? '',
    cityName: journey.merchantOperatingCityName ?? '',
    originStopCode: originStop.code,
    pickupLatitude: originStop.lat,
    pickupLongitude: originStop.lon,
    destinationStopCode: destinationStop.code,
    dropLatitude: destinationStop.lat,
    dropLongitude: destinationStop.lon,
    driverMobileNumber: bus.driverMobileNumber ?? '',
    vehicleNumber: bus.fleetNo ?? '',
    tripId: isPrebookedBusTier(bus.selectedServiceTier?.serviceTierType) ? bus.tripId : undefined,
    bookedStopETA: bus.bookedStopETA,
    tripStartTime: bus.tripStartTime,
    isCheckedIn: readIsCheckedIn(leg),
    isReschedulable: leg.isReschedulable ?? false,
    remainingRescheduleCount: leg.remainingRescheduleCount ?? 0,
    leg,
    legOrder: leg.order,
  };
}
