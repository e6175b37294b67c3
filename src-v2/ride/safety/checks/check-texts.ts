/*
 * Holds the wording of the ride's alerts, of the banners about fare and vehicle, and of the
 * expired ride code. Code refers to a text by its key, while the rider reads the sentence beside
 * it. `{0}` is the place of the first argument, such as an amount in the fare answers.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * The three fare answers fit different moments. `YouPayFareSoFar` is for a ride under way,
 * `YouPayNoMore` for one that is over, and `FareAndReceipts` for a rider who pays tolls to the
 * driver. The tests look for words from these sentences, but know the toast
 * `ExpiredBookingNotCancelled` by its key, so both rewording and renaming can break them.
 */
export const checkTexts = defineTexts({
  Routestoppagedetected: 'Your ride has stopped',
  WenoticedyourdriverhasntmovedforawhileAreyoufeelingsafeonyourtrip_QuestionMark:
    'Your driver hasn’t moved for a while. Do you feel safe?',
  Routedeviationdetected: 'Your ride has left its route',
  WenoticedyourdriverhastakenadifferentrouteAreyoufeelingsafeonyourtrip_QuestionMark:
    'Your driver has taken a different route. Do you feel safe?',
  ImAlright: 'I’m alright',
  HelpShareRideHint: 'Let someone you trust follow it',
  HelpCallTeamHint: 'Talk to a person right away',
  HelpRaiseSos: 'Raise an SOS',
  HelpOpenTools: 'Get help',
  HelpOpenToolsHint: 'Police, siren and your contacts',
  HelpRaiseSosHint: 'Sends for help and shares where you are',
  OtpRideHasExpired: 'Your ride code has expired',
  CancelExpiredBooking: 'Cancel ride',
  ExpiredBookingNotCancelled: 'We couldn’t cancel the booking. Please try again.',
  TollChargesareNOTincludedinyourFinalFare: 'Toll charges are not included in your final fare',
  Pleasepayitseparatelytothedriveronlyifatollwascrossed:
    'Please pay them to the driver separately, and only if a toll was crossed.',

  HasYourDriverSetTheACAsPerYourPreference: 'Has your driver set the AC as you like it?',
  YouPayNoMore: 'You pay {0}, no more',
  YouPayFareSoFar: 'You pay only the fare in the app, now {0}',
  FareAndReceipts: 'The fare is {0}. Only tolls and parking come on top, against a receipt.',
  DoYouWantToReportThisIssue: 'Do you want to report this issue?',
  DidTheDriverAskForExtraFare: 'Did the driver ask for extra fare?',
  IsYourVehicleClean: 'Is your vehicle clean?',
  SorryWellReviewThisAndTakeNecessaryAction: 'Sorry! We’ll review this and take the necessary action.',
  ThankYouForRidingWith: 'Thank you for riding with {0}',
  TollChargesareincludedinyourFinalFare: 'Toll charges are included in your final fare',
  TollAndParkingChargesIncludedInYourFinalFare: 'Toll and parking charges are included in your final fare',
  ParkingChargesareincludedinyourFinalFare: 'Parking charges are included in your final fare',
  EnjoyYourBudgetFriendly: 'Enjoy your budget-friendly ride without AC',
  Yes: 'Yes',
  No: 'No',
  Okay: 'Okay',
  Undo: 'Undo',
  Gotit: 'Got it',
});
