/*
 * Defines the English wording of the ride details under keys, which code such as the payment text
 * hands on in place of the words.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * A number in braces is an argument's position, not its order in the sentence: waitTimerCharge
 * with the arguments 2, ₹ and 3 reads “After the first 3 minutes, waiting costs ₹2 a minute.”
 */
export const detailsTexts = defineTexts({
  Fareestimate: 'Fare estimate',
  FareEstimateOf: 'Fare estimate {0}',
  PayviacashorUPI: 'Pay by cash or UPI',
  ChargedAfterTheRide: 'Charged in the app after the ride',
  ViewDetails: 'View details',
  CancelTrip: 'Cancel trip',
  TripDetailsTitle: 'Ride details',
  BookingDetailsforthisjourney: 'Booking details for this journey',
  Pickup: 'Pickup',
  ClickToEditLocation: 'Click to edit location',
  SeatCount: '{0} seats',
  ChangeBookedVehicle: 'Change',
  SeeRateCard: 'Rate card',
  waitTimerTitle: 'Waiting time',
  waitTimerDescription: 'The timer shows how long your driver has been waiting for you.',
  waitTimerCharge: 'After the first {2} minutes, waiting costs {1}{0} a minute.',
  Gotit: 'Got it',
  PastRideDetails: 'Ride details',
});
