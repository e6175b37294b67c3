/** The ride, from its driver to its end. Titles are put together: "Driver" and "has arrived". */
export const rideTexts = {
  Driver: 'Your driver',
  CabIsAssigned: 'is set',
  IsOnTheWay: 'is on the way',
  CabIsArriving: 'is almost there',
  CabHasArrived: 'has arrived',
  CabIsWaitingForYou: 'is waiting for you',
  CabIsLeavingSoon: 'is leaving soon',
  WaitingChargesApplyNow: 'for waiting from now on',
  BridgeToDestination: 'You’re on your way',
  Getintothefirstcabinthepickupzone: 'Get into the first car in the pickup zone',
  OnYourWayToStop: 'On the way to your',
  Stop: 'stop',
  StopArrived: 'stop reached',
  WaitingAt: 'Waiting at your',
  StopWaitingChargesApplyNow: 'for waiting at this stop',
  Intercity: 'On the way to another city',
  Rentals: 'Your rental is running',
  RideIsOver: 'You’ve arrived',

  MeetAt: 'Meet at {0}',
  InMinutes: '{0} min',
  StartCode: 'Start code',
  StartCodeHint: 'Tell it to your driver',

  WaitingTime: 'Waiting',
  ChargesApply: 'Charges apply',
  TripStarted: 'Off you go',
  Maps: 'Maps',

  CallDriver: 'Call driver',
  CallYourDriver: 'Call your driver',
  AnonymousCall: 'Private call',
  YournumberwillnotbeshowntothedriverThecallwillbe: 'Your driver doesn’t see your number.',
  DirectCall: 'Direct call',
  YournumberwillbevisibletothedriverUseifyouarenot: 'Your driver sees your number.',
  ConnectingYouToYourDriver: 'We’re connecting you to your driver',

  PayInCash: 'Pay your driver in cash',
  PaidInApp: 'Paid in the app',

  YourDriverCancelled: 'Your driver had to cancel. You pay nothing.',

  NoTripNow: 'No trip right now',
  NoTripNowDescription: 'Your ride shows up here as soon as a driver takes it.',
  BookARide: 'Book a ride',
} as const;
