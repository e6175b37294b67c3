import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { formatPhone } from '@/i18n/formats/format-phone';

/** Whom a rider can call about a ride. */
export const driverNumbersOf = (booking?: BookingAPIEntity, ride?: RideAPIEntity) => ({
  driverNumber: formatPhone(ride?.driverNumber),
  /** Reaches the driver, and neither side sees the other's number. */
  exoNumber: formatPhone(booking?.merchantExoPhone),
  /** The booth of a pickup zone. It helps riders who have a start code, but no car yet. */
  codeHelpNumber:
    !ride && booking?.tripCategory?.contents === 'OneWayRideOtp'
      ? booking.specialLocationSupportNumber
      : undefined,
});
