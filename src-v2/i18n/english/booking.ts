/** From the booked ride to its driver. */
export const bookingTexts = {
  CouldNotBookRide: 'Your ride wasn’t booked. Please try again.',
  UnableToFetchLatestRideInfo: 'We couldn’t check your rides. We’ll try again.',

  RideFare: 'Fare',
  IncludesTip: 'with {0} tip',
  YourdriverhascancelledPleasewaitwhilewerellocateanotherdriverforyou:
    'Your driver has cancelled, please wait while we reallocate another driver for you',
  CancelRide: 'Cancel ride',
  UnabletoperformtheactionPleasetryagain: 'That didn’t work. Please try again.',
  FailedToCancelDriverAssignmentInProgress: 'A driver is accepting your ride right now.',

  FailedtochangenPleaseretry: 'That change didn’t go through. Please try again.',

  CardWasRefused: 'Your card was declined. Choose another way to pay.',
  NoDriverFound: 'No driver has accepted yet',
  NoDriverFoundDescription: 'All drivers are busy right now. A tip or another vehicle often helps.',
  AllDriversAreBusy: 'All drivers are busy right now. You won’t be charged.',
  SearchAgain: 'Search again',
  ChooseAnotherRide: 'Choose another ride',
  RideWasCancelled: 'Your ride was cancelled',
  RideWasCancelledDescription: 'You won’t be charged. You can book another ride now.',

  IncomingDriverOffers: 'Choose your driver',
  WaitingForDriverQuotes: 'Waiting for offers',
  NoQuotesReceivedYet: 'No offers yet',
  TakeOffer: 'Accept offer',
  TakingOfferIn: 'Accepting in {0} s',
  OfferHoldsFor: '{0} s left',
  OfferIsOver: 'No longer available',
  KeepChoosing: 'Let me choose',
  OfferNotTaken: 'This driver is no longer available. Choose another one.',

  WhyDoYouCancel: 'Why do you want to cancel?',
  YourDriverIsOnTheWay: 'Your driver is on the way to you.',
  CancelForFee: 'Cancel for a fee?',
  TellUsMore: 'Tell us more',
  FindAnotherDriver: 'Find another driver',
  LookingForAnotherDriver: 'Looking for another driver',
  FindAnotherDriverDescription: 'Same ride, same fare.',
  KeepRide: 'Keep my ride',
  RidecancellationfailednPleaseretry: 'Your ride wasn’t cancelled. Please try again.',
  DriverIsAlreadyAtPickupPointThisOptionIsntAvailable: 'Your driver is already at the pickup.',
} as const;
