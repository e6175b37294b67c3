/*
 * Holds the short messages that tell riders about a booking made, already present or still
 * uncertain.
 */
import { defineTexts } from '@/i18n/define-texts';

export const laterBookingTexts = defineTexts({
  ActiveBookingAlreadyPresent: 'You already have a ride. You can book another once it is over.',
  RideIsBooked: 'Your ride is booked. Find it in My rides.',
  RideMayBeBooked: 'Your ride may be booked. We’re checking…',
});
