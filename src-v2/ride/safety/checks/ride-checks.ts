/*
 * Keeps track of which questions about fare and vehicle are still open for a booking. A check
 * holds its own kind while it is open, `None` if it doesn't apply and `Acknowledged` once it has
 * been dealt with. `loadRideChecks` has to run first, as later answers and added charges build on
 * its result. Changes pass through `keep`, which holds storage and store in step, and
 * `dueRideCheck` picks from the outcome without changing it.
 */
import { isObject } from '@/api/codec/decoder';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { RideChecksType } from '@/app/session/session-enums';
import { getJsonItem, setJsonItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import type { RideChecks } from '@/booking/store/booking-record';
import { selectBookingWithId } from '@/booking/store/booking-selectors';
import { bookingActions } from '@/booking/store/booking-slice';

const {
  AcVehicle,
  TollIncluded,
  Parking,
  TollAndParkingIncluded,
  DriverDemandExtra,
  VehicleCleanliness,
  None,
} = RideChecksType;

/**
 * Derives fresh checks from a booking. Toll and parking lines together open three fields: `toll`,
 * `parking` and `tollAndParking`. Extra fare and cleanliness start open whatever the booking says.
 */
function buildInitialRideChecks({
  estimatedFareBreakup = [],
  isAirConditioned,
}: BookingAPIEntity): RideChecks {
  const has = (line: string) => estimatedFareBreakup.some(({ description }) => description === line);
  const [hasToll, hasParking] = [has('TOLL_CHARGES'), has('PARKING_CHARGE')];
  return {
    acVehicle: isAirConditioned ? AcVehicle : None,
    toll: hasToll ? TollIncluded : None,
    parking: hasParking ? Parking : None,
    tollAndParking: hasToll && hasParking ? TollAndParkingIncluded : None,
    driverDemandExtra: DriverDemandExtra,
    vehicleCleanliness: VehicleCleanliness,
  };
}

/** The device remembers the checks of one booking: the last one written. */
function keep(bookingId: string, checks: RideChecks) {
  // The object is written whole with a single key, so the checks of an earlier booking disappear
  // from the device.
  setJsonItem('RIDE_CHECKS', { [bookingId]: checks });
  dispatch(bookingActions.setRideChecks({ id: bookingId, payload: checks }));
}

export function loadRideChecks(booking: BookingAPIEntity) {
  const stored = getJsonItem<Record<string, unknown>>('RIDE_CHECKS', {})[booking.id];
  // Stored checks win over fresh ones. Otherwise questions already answered would come back after
  // a restart.
  keep(booking.id, isObject(stored) ? (stored as RideChecks) : buildInitialRideChecks(booking));
}

/** Adds checks for the charges that a change of the trip has brought. */
export function checkAddedCharges(booking: BookingAPIEntity, checks: RideChecks) {
  const { toll, parking, tollAndParking } = buildInitialRideChecks(booking);
  const now = { toll, parking, tollAndParking };
  // Only `None` may turn into an open check, so an acknowledged toll isn't asked about twice. If
  // parking joins it later, `parking` and `tollAndParking` open while `toll` stays acknowledged.
  const added = (['toll', 'parking', 'tollAndParking'] as const).filter(
    field => checks[field] === None && now[field] !== None,
  );
  // The fields written are no longer `None`, so a second call with the same booking adds nothing
  // and writes nothing.
  if (added.length > 0)
    keep(booking.id, { ...checks, ...Object.fromEntries(added.map(field => [field, now[field]])) });
}

/**
 * The combined kind closes the single fields too, or the rider would be asked about toll and
 * parking again one by one.
 */
const fieldsOfKind: Partial<Record<RideChecksType, (keyof RideChecks)[]>> = {
  [AcVehicle]: ['acVehicle'],
  [TollIncluded]: ['toll'],
  [Parking]: ['parking'],
  [TollAndParkingIncluded]: ['toll', 'parking', 'tollAndParking'],
  [DriverDemandExtra]: ['driverDemandExtra'],
  [VehicleCleanliness]: ['vehicleCleanliness'],
};

/** Notes that the rider has seen or answered a check, in the alert or in a banner. */
export function handleRideChecksBannerPopup(bookingId: string, kind: RideChecksType) {
  const { rideChecks } = selectBookingWithId(store.getState(), bookingId);
  const seen = (fieldsOfKind[kind] ?? []).map(field => [field, RideChecksType.Acknowledged]);
  // Without loaded checks there is nothing to note. A kind that has no fields leaves the checks as
  // they are.
  if (rideChecks) keep(bookingId, { ...rideChecks, ...Object.fromEntries(seen) });
}

interface RidePhase {
  isBeforeStart: boolean;
  isInProgress: boolean;
  showACRidePopup: boolean;
}

/** The one check of the fare or the vehicle that is due now. */
export function dueRideCheck(
  checks: RideChecks,
  { isBeforeStart, isInProgress, showACRidePopup }: RidePhase,
) {
  // `tollAndParking` isn't consulted. The pair is worked out from the single fields, so once the
  // toll is acknowledged an open parking check is due alone.
  const [hasToll, hasParking] = [checks.toll === TollIncluded, checks.parking === Parking];
  if (isInProgress) return showACRidePopup && checks.acVehicle === AcVehicle ? AcVehicle : None;
  if (!isBeforeStart) return None;
  // Before the start, charges come first and the question about extra fare follows when neither is
  // open.
  if (hasToll) return hasParking ? TollAndParkingIncluded : TollIncluded;
  if (hasParking) return Parking;
  return checks.driverDemandExtra === DriverDemandExtra ? DriverDemandExtra : None;
}
