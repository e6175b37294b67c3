/** After the ride: its fare and its rating. */
export const afterRideTexts = {
  Rateyourride: 'How was your ride?',
  RatingHelps: 'Your rating helps your driver and other riders.',
  AddAComment: 'Add a comment',
  SendRating: 'Send',
  SkipRating: 'Skip the rating',
  Favouritethisdriversothatwecanassignhimagain: 'Ride with this driver again when possible',

  FareIncreasedByAmount: 'The fare went up by {0}',
  FareReducedByAmount: 'The fare went down by {0}',
  FareIncreasedByAmountAsThe: 'The fare went up by {0}: the',
  FareReducedByAmountAsThe: 'The fare went down by {0}: the',
  ridewas: 'ride was',
  longer: 'longer',
  shorter: 'shorter',
  and: 'and',
  waittimewaslonger: 'wait was longer',
  tollchargesincluded: 'toll included',
  tollchargesexcluded: 'toll, not included',
  addedforhealthcarecontribution: 'added for health care',

  ThankYou: 'Thank you',
  ThankYouForRating: 'Your rating helps drivers and riders.',
} as const;
