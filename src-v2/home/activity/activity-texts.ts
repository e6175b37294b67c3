/*
 * Defines the English wording for scheduled rides, with numbered slots for values filled in.
 */
import { defineTexts } from '@/i18n/define-texts';

export const activityTexts = defineTexts({
  DriverAssigned: 'Driver assigned',
  ScheduledRideOfKind: 'Scheduled {0}・{1}',
  RideOfKind: '{0} Ride',
  OneWayRide: 'OneWay',
  RentalRide: 'Rental',
  InterCityRide: 'InterCity',
});
