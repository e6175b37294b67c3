/*
 * Holds the English wording of railway booking, from the refusal pop-ups to moving a number to
 * another phone. Other modules pass the entries on as text keys, which are translated when they
 * are shown.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * `{0}` marks where the first argument goes, so a reworded text has to keep it. The text about the
 * sent code names 4 digits outright, while `useDeviceChange` submits at `CODE_LENGTH`; change the
 * two together.
 */
export const railwayTexts = defineTexts({
  TrainBookingUnavailable: 'Train booking unavailable',
  WeCouldntBookTrainAtThisTime: 'We couldn’t book a train ticket at this time. You have not been charged.',
  TrainBookingRestrictedNearStation:
    'The railway doesn’t sell tickets inside a station or near the tracks. Step away and try again.',
  SetDateTimeAutomaticallyToBookTrain: 'Set your phone’s date and time to automatic to book a train ticket.',
  LOCATION_PERMISSION_MISSING: 'The railway needs your location to sell a ticket. Turn it on and try again.',
  EnableLocation: 'Enable location',
  MoreOptions: 'More options',
  RailwaySays: 'The railway says: {0}',
  ReportRailwayProblem: 'Report this problem',
  RailwayProblemReported: 'Thank you. We’ll look into it.',
  RailwayProblemNotReported: 'Your report couldn’t be sent. Please try again.',
  InitiateHandsetChange: 'Move train tickets to this phone',
  ThisNumberHasActiveTickets:
    'The railway has your number on another phone. Confirm with a code to buy tickets on this one.',
  GetOTP: 'Get OTP',
  EnterOTP: 'Enter OTP',
  WeHaveSentYouADigitCode: 'We have sent a 4-digit code to {0}',
  YourRegisteredNumber: 'your number',
  OTPVerificationFailed: 'That code wasn’t accepted. Check it and try again.',
  RailwayCodeNotSent: 'The code couldn’t be sent. Please try again.',
  ResendCodeWithCooldown: 'Resend code {0}',
  CooldownTimer: 'in {0}s',
});
