/*
 * Words a rider reads when a later booking is refused or made.
 */
import { defineTexts } from '@/i18n/define-texts';

export const laterBookingTexts = defineTexts({
  ActiveBookingAlreadyPresent: 'You already have a ride. Finish or cancel it to book another.',
  RideIsBooked: 'Your ride is booked. Find it in My rides.',
});
