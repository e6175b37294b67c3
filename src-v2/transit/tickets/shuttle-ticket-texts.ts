/*
 * Holds the English texts of the shuttle's ticket, grouped by the part of the screen they belong
 * to: from the title and the minutes over check-in and the driver to changing the booking.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * One and several have keys of their own, even where English has the same word for both, as with
 * EtaMin and EtaMins; only the days differ here. What {0} stands for changes from text to text: a
 * stop in DirectionsToStop, the shuttle in CheckInExplained, a person in CallDriverNamed and a
 * count in MoveBookingTimes.
 */
export const shuttleTicketTexts = defineTexts({
  // The title
  ShuttleIsScheduled: 'Your shuttle is booked',
  ShuttleIsMissing: 'No shuttle reports this trip',
  ShuttleIsArriving: 'Your shuttle is coming',
  ShuttleHasLeft: 'Your shuttle has left your stop',
  ShuttleIsOnTheWay: 'You’re on your way',
  JourneyCompleted: 'Journey completed',
  ShuttleIsCancelled: 'Booking cancelled',
  // The minutes
  EtaMin: 'min',
  EtaMins: 'min',
  EtaHour: 'hr',
  EtaHours: 'hr',
  EtaDay: 'day',
  EtaDays: 'days',
  // The facts
  ShuttleFact: 'Shuttle',
  ShuttleFactInfo: 'The number painted on your shuttle',
  RidersFact: 'Riders',
  PickupFact: 'Booked for',
  PickupFactInfo: 'The time you booked. Below you see when the shuttle really comes.',
  // The stops
  ShuttlePickupStop: 'Expected pickup',
  ShuttleDropStop: 'Drop',
  Direction: 'Directions',
  DirectionsToStop: 'Directions to {0}',
  // Check-in
  CheckIn: 'Check in',
  CheckedIn: 'Checked in',
  CheckInQuestion: 'Are you on the shuttle?',
  CheckInExplained: 'Check in when you have boarded shuttle {0}. It can’t be undone.',
  CheckInConfirm: 'Yes, check me in',
  CheckInLater: 'Not yet',
  CheckInFailed: 'That didn’t work. Check your connection and try again.',
  // The driver
  ShuttleDriver: 'Driver',
  ShuttleDriverUnnamed: 'Your driver',
  CallDriverNamed: 'Call {0}',
  // The map and the way out
  RecenterMap: 'Recenter map',
  ShuttleTicketHistory: 'Ticket history',
  ShuttleSupport: 'Get help',
  // The booking
  ManageBooking: 'Manage booking',
  MoveBooking: 'Move to another trip',
  MoveBookingOnce: 'You can do this once more',
  MoveBookingTimes: 'You can do this {0} more times',
  CancelShuttleBooking: 'Cancel booking',
  CancelShuttleBookingDetail: 'You see the refund before you decide',
  ManageBookingRules: 'A booking can be changed until its shuttle leaves.',
});
