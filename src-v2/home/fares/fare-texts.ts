import { defineTexts } from '@/i18n/define-texts';

export const fareTexts = defineTexts({
  hourly_rental: 'Hourly rentals',
  TripsToOtherCities: 'Trips out of the city',
  RentalsTile: 'Rentals',
  RentalsByTheHour: 'A car and driver by the hour',
  HourlyRentalButton: '{0} {1} button',
  IntercityTripButton: '{0} {1} button',
  ClickHereToBookARide: 'Click here to book a ride',
});
