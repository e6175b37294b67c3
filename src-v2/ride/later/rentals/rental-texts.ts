/*
 * The wording for hiring a cab by the hour, from choosing the places and the hours to the policy
 * that goes with them.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The 10 km an hour in RentalPolicyDesc2 is plain wording. It has to change together with
 * METRES_PER_HOUR of the dial, which is 10,000 metres.
 */
export const rentalTexts = defineTexts({
  RentACab: 'Rent a cab',
  RentalPickup: 'Pickup',
  RentalDrop: 'Drop (optional)',
  ChoosePickupPlace: 'Where should we pick you up?',
  ChooseDropPlace: 'Where will the ride end?',
  FindAPlace: 'Find a place',
  RemoveDrop: 'Remove the drop',
  RentalFor: 'How long do you need it for?',
  RentalHour: 'hour',
  RentalHours: 'hours',
  RentalHr: 'hr',
  RentalHrs: 'hrs',
  RentalDurationIs: 'Rental duration, {0},  change',
  RentalIncludes: '{0} km included',
  RentalDuration: 'Rental duration',
  RentalPolicy: 'Rental policy',
  RentalPolicyDesc1:
    'Your cab and driver stay with you for the hours you book, with as many stops as you like.',
  RentalPolicyDesc2:
    'Each hour comes with 10 km. More time or distance is charged at the rates on your fare.',
  RentalPolicyDesc3: 'Tolls, parking and state charges are extra. The ride ends in the city where it began.',
  RentalPolicyImage: 'rental policy image',
});
