/*
 * Defines the English wording of the fare cards and tiles; {0} and {1} stand for the values that a
 * component passes in, in that order.
 */
import { defineTexts } from '@/i18n/define-texts';

export const fareTexts = defineTexts({
  hourly_rental: 'Hourly rentals',
  TripsToOtherCities: 'Trips out of the city',
  RentalsTile: 'Rentals',
  RentalsByTheHour: 'A car and driver by the hour',
  FareOnwards: '{0} onwards',
  LowFares: 'Low fares',
  IntercityFareOnwards: '{0} Onwards',
  AttractiveFares: 'Attractive fares',
  OneHourOfRental: '1 hr',
  HoursOfRental: '{0} hr',
  HourlyRentalButton: '{0} {1} button',
  IntercityTripButton: '{0} {1} button',
  ClickHereToBookARide: 'Click here to book a ride',
});
