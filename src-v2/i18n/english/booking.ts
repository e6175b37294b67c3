/** From the booked ride to its driver. */
export const bookingTexts = {
  CouldNotBookRide: 'Your ride wasn’t booked. Please try again.',
  NoConnectionToBook: 'No connection. Check your internet, then book again.',
  UnableToFetchLatestRideInfo: 'We couldn’t check your rides. We’ll try again.',

  RideFare: 'Fare',
  IncludesTip: 'with {0} tip',
  SearchGoesOnOffline: 'You’re offline. We keep looking for your ride.',
  CancelSearch: 'Cancel ride',
  UnabletoperformtheactionPleasetryagain: 'That didn’t work. Please try again.',
  FailedToCancelDriverAssignmentInProgress: 'A driver is just taking your ride.',

  ChangeYourTip: 'Change your tip',
  AddATip: 'Add a tip to be picked up sooner',
  AddATipDescription: 'All of it goes to your driver.',
  NoTip: 'No tip',
  SearchWithTip: 'Search with {0} tip',
  SearchWithoutTip: 'Search without a tip',
  FailedtochangenPleaseretry: 'Your tip wasn’t changed. Please try again.',

  NoDriverFound: 'No driver took your ride yet',
  NoDriverFoundDescription: 'All of them are busy right now. A tip or another vehicle often helps.',
  SearchAgain: 'Search again',
  ChooseAnotherRide: 'Choose another ride',
  RideWasCancelled: 'Your ride was cancelled',
  RideWasCancelledDescription: 'You pay nothing. You can book another ride now.',

  IncomingDriverOffers: 'Choose your driver',
  WaitingForDriverQuotes: 'Waiting for offers',
  NoQuotesReceivedYet: 'No offers yet',
  TakeOffer: 'Take this offer',
  TakingOfferIn: 'Taken in {0} s',
  OfferHoldsFor: '{0} s left',
  OfferIsOver: 'No longer open',
  OfferTaken: 'Confirmed',
  KeepChoosing: 'Let me choose',
  OfferNotTaken: 'This driver is gone. Choose another one.',

  RidecancellationfailednPleaseretry: 'Your ride wasn’t cancelled. Please try again.',
  DriverIsAlreadyAtPickupPointThisOptionIsntAvailable: 'Your driver is at the pickup already.',
} as const;
