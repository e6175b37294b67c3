import { defineTexts } from '@/i18n/define-texts';

/** What screen readers say around a ride, from its fares to its rating. */
export const rideLabels = defineTexts({
  AcLogoImage: 'ac logo image',
  NonAcLogoImage: 'non ac logo image',
  DriverNamed: 'driver name {0}',
  RatedStar: 'Rated {0} star',
  DriverIsMetersAway: 'Driver is {0} meters away from you',
  PetImage: 'pet image',
  AmbulanceVehicle: 'ambulance vehicle',
  TravelDistanceAndTime: 'Travel Distance {0} and Travel Time duration {1}',
  DriverAvatarImage: '{0} driver avatar image',
  VehicleWithSeats: '{0}, {1} seats',
  RatedAs: 'Rated {0}',
  VehicleNumberSpelled: 'Vehicle number {0}',
  DriverAssignedImage: 'driver assigned image',
  WaitingTimeOf: 'Waiting time, {0}',
  RecenterMapOnTheRide: 'Recenter map on the ride',
});
