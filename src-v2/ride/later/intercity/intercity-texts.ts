/*
 * Keeps the wording for trips out of town in one table, whose entries the components hand to the
 * translate function.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * {0} takes the first value given along: TripKindSelected with 'Roundtrip' reads 'Roundtrip
 * selected'.
 */
export const intercityTexts = defineTexts({
  OutOfTown: 'Ride out of town',
  KindOfTrip: 'Trip',
  OneWay: 'One way',
  RoundTrip: 'Round trip',
  OneWayLabel: 'One Way',
  RoundTripLabel: 'Roundtrip',
  TripKindSelected: '{0} selected',
  PickupTime: 'Pickup time',
  ReturnTime: 'Return time',
  ReturnTimeLabel: 'Return time, {0}',
  PickupTimeLabel: 'Pickup time, {0}',
  AsSoonAsPossible: 'as soon as possible',
  ChooseReturnTime: 'choose when to return',
  WhenToReturn: 'When do you want to return?',
  TripTooLongToReturn: 'This trip is too long for a round trip.',
  DrivingTimeFailed: 'We couldn’t work out the driving time.',
  AboutDrive: 'About {0} one way',
  ViewFares: 'View fares',
});
