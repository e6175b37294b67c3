/*
 * Holds the wording for choosing passengers and two helpers that put a category or a fare into
 * words. Components hand the keys to `Text` or to a translate function, together with the values
 * for the placeholders. Both helpers translate when they are called, and `spokenFare` reads the
 * currency symbol then too, so its result follows a change of edition.
 */
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { defineTexts } from '@/i18n/define-texts';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';

/**
 * Values fill the placeholders by position: `{0}` takes the first argument. The ticket count
 * labels need the category first and the fare second.
 */
export const passengerTexts = defineTexts({
  CategoryAdult: 'Adult',
  CategoryChild: 'Child',
  CategorySeniorCitizen: 'Senior Citizen',
  CategoryStudent: 'Student',
  CategoryFemale: 'Female',
  CategoryMale: 'Male',
  TicketWord: 'ticket',
  PassengerDiscountApplied: 'Applied {0} passenger discount on {1}',
  CategoryPercentOff: '{0}% off',
  DecrementTicketCount: 'decrement ticket count for {0} for a fare of {1}',
  IncrementTicketCount: 'increment ticket count for {0} for a fare of {1}',
  FareInRupees: '{0} rupees',
  TicketsSelectedFor: '{0} tickets selected for {1}',
  OneTicketAdded: 'one {0} ticket added',
  OneTicketRemoved: 'one {0} ticket removed',
  ChoosePassengers: 'Who is travelling?',
  OnePassenger: '1 passenger',
  PassengerCount: '{0} passengers',
  OneTicket: '1 ticket',
  TicketCount: '{0} tickets',
  PassengersByLeg: 'Passengers',
  TicketCapReached: 'One booking holds up to {0} tickets.',
  TicketPriceBreakdown: 'Price breakdown',
  TicketDiscounts: 'Discounts',
  TicketsToPay: 'To pay',
});

const categoryNames = new Map([
  ['ADULT', passengerTexts.CategoryAdult],
  ['CHILD', passengerTexts.CategoryChild],
  ['SENIOR_CITIZEN', passengerTexts.CategorySeniorCitizen],
  ['STUDENT', passengerTexts.CategoryStudent],
  ['FEMALE', passengerTexts.CategoryFemale],
  ['MALE', passengerTexts.CategoryMale],
]);

/** Takes a category's code. A title that the backend gives in its place stays as it is. */
export function getCategoryDisplayName(codeOrTitle: string) {
  // The match is exact, so "Adult" isn't found as a code and comes back untranslated.
  const key = categoryNames.get(codeOrTitle);
  return key ? getTranslationString(key) : codeOrTitle;
}

/** A fare as a screen reader says it. It reads "€15.60" well, but "₹30" without its currency. */
export const spokenFare = (amount: number) =>
  CURRENCY_SYMBOL.value === '₹'
    ? getTranslationString(passengerTexts.FareInRupees, [amount])
    : formatInOwnCurrency(amount);
