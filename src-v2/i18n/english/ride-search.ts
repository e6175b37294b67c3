/** Choosing a ride and asking for it. */
export const rideSearchTexts = {
  ChooseARide: 'Choose a ride',
  BookAnyTitle: 'Book any',
  AnyRide: 'any ride',
  AmbulanceTitle: 'Ambulance',
  BookAnyDescription: 'First driver to accept',
  MinutesAndDropTime: '{0} min · Drop {1}',
  MinutesAway: '{0} min away',
  PickupScheduledFor: 'Pickup {0}',

  UpdatingFares: 'Updating fares…',
  FaresNotUpdated: 'These fares are out of date',
  NoRidesNearby: 'No rides here right now',
  NoRidesNearbyDescription: 'Drivers may be busy. Try again in a moment, or move your pickup a little.',
  FaresNotLoaded: 'We couldn’t load the fares',
  FaresNotLoadedDescription: 'It’s us, not you. Try again.',
  ChangePickup: 'Change pickup',
  PleaseWaitWhileWeSyncYourDetails: 'One moment, we’re looking up your ride',
  VehicleNotAvailableNow: 'That vehicle isn’t available now. Here are the others.',

  PayBy: 'Pay by',
  HowToPay: 'How do you want to pay?',
  Cash: 'Cash',
  Add: 'Add',
  SlideToBook: 'Slide to book {0}',
  BookRideOf: 'Book {0}',
  YourrideestimatesseemstohavetimedoutPleasetryagain: 'These fares have expired. Get new ones to continue.',
  Updatingfarestogetyouthelatestprices: 'Updating fares to get you the latest prices',

  SelectOneAmbulanceType: 'Pick the ambulance you need. {0}',

  Fewthingbeforeyoutravelwithpet: 'Before you travel with your pet',
  BeforeYouRide: 'Before the ride',
  MakeSureYourPetIsVaccinated: 'Make sure your pet is vaccinated.',
  DuringTheRide: 'During the ride',
  AvoidFeedingYourPetDuringTheRide: 'Don’t feed your pet during the ride.',
  LetMakeTheRideSafeAndPleasantForYouYourPetAndTheDriver:
    'This keeps the ride safe and pleasant for you, your pet and the driver.',
  ByproceedingyouaccepttheaboveTerms: 'By continuing, you accept these terms.',
  BookRide: 'Book ride',
  WeAreAPlatformConnectingAmbulanceServiceProvidersWithCustomers:
    '{0} connects you with ambulance services. They provide the ambulance and the care on the way.',
  AgreeAndBook: 'Agree and book',
  CancelBooking: 'Not now',
} as const;
