/*
 * Holds the wording around cancellations and lets operators replace part of it remotely.
 * `feeTexts` are fixed in the app and translated by whoever shows them. The others start from the
 * remote entry for the rider's language, and each falls back on its own to a translated default,
 * so one bad field doesn't spoil the rest. Components get these through the hook, already
 * translated, and show them without translating again.
 */
import { fieldsOf } from '@/api/codec/decoder';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { useRemoteEntryByLanguage } from '@/i18n/remote-by-language';
import { useTranslate } from '@/i18n/translate';

/**
 * `{0}` stands for the first of the arguments given along with the key, such as the formatted fee
 * in `CancellationFeeIs`. A text with a placeholder needs its argument wherever it is used.
 */
export const feeTexts = defineTexts({
  Why: 'Why',
  WhyQuestion: 'Why?',
  WhyHint: 'Opens explanation of when cancellation fee applies',
  CancelRideHint: 'Tap to cancel your ride',
  CancelAllTheSame: 'Cancel anyway?',
  FeeNotKnown: 'We can’t check the cancellation fee right now. You may be charged.',
  CancelledForFree: 'Your ride is cancelled. There’s no fee.',
  CancellationFeeIs: 'The cancellation fee is {0}.',
  FeeHasRisen: 'The cancellation fee has gone up. Please check it again.',
  KeepRideHint: 'Tap to keep your ride and close',
  CancellationFeeWarning: 'Cancellation fee warning',
  FareIncludesCancellationCharges: 'Fares include {0} of cancellation charges',
});

/** What is said where operators haven't written their own words. */
const defaults = defineTexts({
  ChooseRideCancellationFeeInfo: 'Includes charges from your previous cancellations or no-shows.',
  MyRidesDriverCancellation: 'Cancelled due to no show',
  MyRidesUserCancellation: 'You cancelled the ride',
  CancellationFeeOnNextRide: 'fee will be charged as a cancellation fee on your next ride.',
  CancellationChargesMayApply: 'You may incur cancellation charges of',
  CancellationFeeWhyTitle: 'When does Cancellation fee apply?',
  CancellationFeeWhyIntro: 'A small fee may apply to fairly compensate drivers for their time.',
  CancellationFeeWhyListIntro: 'A cancellation fee may be applied when:',
  CancellationFeeWhyBullet1: 'The driver has arrived at your pickup location',
  CancellationFeeWhyBullet2: 'The driver waited for you or tried calling you',
  CancellationFeeWhyBullet3:
    'You cancel after the driver has already started or travelled significantly toward your pickup',
});

/**
 * Takes `t` as an argument and calls no hooks, so that the hook below stays the only part tied to
 * rendering.
 */
function buildCancellationTexts(entry: unknown, t: (key: TextKey) => string) {
  // The entry is set remotely and has no known type, hence the check of each field where it is
  // read.
  const remote = fieldsOf(entry);
  // Operators take a text away by leaving it empty; those that a screen can't do without are `required`.
  const optional = (name: string, fallback: TextKey) => {
    const text = remote[name];
    // An empty string is a string and stays empty, which is how a text is taken away. A field that
    // is missing, null or a number gets the fallback.
    return typeof text === 'string' ? text : t(fallback);
  };
  // `||` makes the difference to `optional`: an empty string counts as missing here. For '' in the
  // remote entry, `optional` gives '' and `required` gives the translated fallback.
  const required = (name: string, fallback: TextKey) => optional(name, fallback) || t(fallback);
  return {
    findAnotherDriverText: required('cancel_trip_with_charges_find_another_driver_text', 'FindAnotherDriver'),
    chooseRideCancellationFeeInfoText: required(
      'choose_ride_cancellation_fee_info_modal_text',
      defaults.ChooseRideCancellationFeeInfo,
    ),
    cancellationStatusTexts: {
      myRidesDriverCancellationText: required(
        'my_rides_driver_cancellation_text',
        defaults.MyRidesDriverCancellation,
      ),
      myRidesUserCancellationText: required(
        'my_rides_user_cancellation_text',
        defaults.MyRidesUserCancellation,
      ),
    },
    cancellationFeeOnNextRideText: optional(
      'cancellation_fee_on_next_ride_text',
      defaults.CancellationFeeOnNextRide,
    ),
    cancellationChargesMayApplyText: optional(
      'cancellation_charges_may_apply_text',
      defaults.CancellationChargesMayApply,
    ),
    cancellationFeeWhyModal: {
      title: optional('cancellation_fee_why_modal_title', defaults.CancellationFeeWhyTitle),
      intro: optional('cancellation_fee_why_modal_intro', defaults.CancellationFeeWhyIntro),
      listIntro: optional('cancellation_fee_why_modal_list_intro', defaults.CancellationFeeWhyListIntro),
      bullet1: optional('cancellation_fee_why_modal_bullet_1', defaults.CancellationFeeWhyBullet1),
      bullet2: optional('cancellation_fee_why_modal_bullet_2', defaults.CancellationFeeWhyBullet2),
      bullet3: optional('cancellation_fee_why_modal_bullet_3', defaults.CancellationFeeWhyBullet3),
    },
  };
}

/** What the app says about cancelling, in the operators' words and the rider's language. */
export function useGetRemoteConfigTexts() {
  // A language without an entry of its own gets the English one, as the Tamil case in the tests
  // shows. The texts are put into a new object at each call, so compare single texts, not the
  // object, to see whether something changed.
  const entry = useRemoteEntryByLanguage('customer_cancellation_texts');
  return { getCancellationTexts: buildCancellationTexts(entry, useTranslate()) };
}
