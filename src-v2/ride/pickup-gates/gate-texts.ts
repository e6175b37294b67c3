/*
 * Holds the English wording for choosing a pickup at a gate and for the walk there.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The two subtitles join {0} directly to their last word, so its argument must bring its own space
 * or separator.
 */
export const gateTexts = defineTexts({
  SelectAPickupOption: 'Select a pickup option',
  PickupAtGate: 'Pickup at the gate',
  PickupAtGateSubtitle: 'A driver comes to meet you{0}',
  JoinTaxiQueue: 'Taxi queue',
  JoinTaxiQueueSubtitle: 'Show your code to the first driver in line{0}',
  Nearby: 'Nearby',
  MinWalk: '{0} min walk',
  ZeroWait: 'No waiting',
  WalkingDirectionToPickup: 'Walking directions to pickup',
  BookRideFrom: 'Book a ride from {0}',
  ViewOnGoogleMaps: 'View on Google Maps',
  InstructionImage: 'instruction image',
  DirectionsToPickup: 'Directions to pickup',
  FindYourPickupPoint: 'Find your pickup point',
});
