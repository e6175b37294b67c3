import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { isSameDayInCity } from '@/app/time/city-clock';
import { serverNow } from '@/app/time/each-second';
import {
  firstLiveRide,
  isBookingOver,
  isDriverOverdue,
  isDriverYetToSetOut,
  isUpcomingBooking,
} from '@/booking/booking-kind';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { capitalized } from '@/i18n/formats/capitalized';
import { formatClock, formatDay } from '@/i18n/formats/dates';
import { getTranslationString } from '@/i18n/translate';
import { depositStep } from '@/ride/lifecycle/deposit/deposit-step';
import { depositTexts } from '@/ride/lifecycle/deposit/deposit-texts';

const texts = defineTexts({
  ScheduledRideOfKind: 'Scheduled {0}・{1}',
  RideOfKind: '{0} Ride',
  OneWayRide: 'OneWay',
  RentalRide: 'Rental',
  InterCityRide: 'InterCity',
});

export interface ScheduledCard {
  id: string;
  title: string;
  subtitle: string;
  /** By now it should have a driver, and this phone knows of none. */
  isDriverOverdue: boolean;
}

const kinds: Partial<Record<string, TextKey>> = {
  OneWay: texts.OneWayRide,
  Rental: texts.RentalRide,
  InterCity: texts.InterCityRide,
};

/** Before a driver is found the card tells of the ride, from then on of the driver. */
function cardOf(booking: BookingAPIEntity, now: number, isAtBank: boolean): ScheduledCard {
  const { id, serviceTierName = '', rideScheduledTime, tripCategory } = booking;
  const at = Date.parse(rideScheduledTime ?? '');
  const [date, time] = [formatDay(at), formatClock(at)];
  const tag = tripCategory?.tag ?? '';
  const kindKey = kinds[tag];
  const kind = kindKey ? getTranslationString(kindKey) : tag;
  const ride = firstLiveRide(booking);
  if (!ride) {
    const isUnpaid = !isAtBank && depositStep(booking.depositInfo?.status).next === 'pay';
    const due = isUnpaid ? ` • ${getTranslationString(depositTexts.SeeDeposit)}` : '';
    return {
      id,
      title: getTranslationString(texts.ScheduledRideOfKind, [kind, serviceTierName]),
      subtitle: `${date} - ${time}${due}`,
      isDriverOverdue: isDriverOverdue(booking, now),
    };
  }
  const shownTime = isSameDayInCity(at, now) ? time : date;
  return {
    id,
    title: [getTranslationString('DriverAssigned'), ride.driverName].filter(Boolean).join(' • '),
    subtitle: `${getTranslationString(texts.RideOfKind, [capitalized(kind.toLowerCase())])} • ${shownTime}`,
    isDriverOverdue: false,
  };
}

/**
 * A card for each ride booked for later until its driver sets out, since only the card tells the
 * time, in the order of the bookings. None if a delivery is first. Nobody is asked to pay a
 * deposit again while the bank has it.
 */
export function scheduledCards(
  bookings: readonly BookingAPIEntity[],
  now = serverNow(),
  depositsAtBank: readonly string[] = [],
): ScheduledCard[] {
  if (bookings[0]?.tripCategory?.tag === 'Delivery') return [];
  return bookings
    .filter(
      booking =>
        !!booking.id &&
        !!booking.serviceTierName &&
        !!booking.rideScheduledTime &&
        !isBookingOver(booking.status) &&
        (isUpcomingBooking(booking, now) || isDriverYetToSetOut(booking)),
    )
    .map(booking => cardOf(booking, now, depositsAtBank.includes(booking.id)));
}
