/*
 * Works out prices, ticket counts and discount texts from categories and selections. Each sum goes
 * through `sumOf`, and the unit price and the list price are read in one place each, so that
 * totals and percentages agree on them. Selections are matched to categories by name: a name
 * without a category adds nothing to a fare.
 */
import type { LegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { CategoryInfoResponse } from '@/api/entities/transit/transit-bookings';
import type { TextKey } from '@/i18n/english';
import { getTranslationString as t } from '@/i18n/translate';
import { getCategoryDisplayName, passengerTexts as texts } from './passenger-texts';
import {
  type Categories,
  countOf,
  extractCategories,
  type LegCategorySelection,
  type Selections,
} from './selections';

/** Adds amounts up to whole paise, without the noise of 0.1 + 0.2. */
export const sumOf = <T>(items: readonly T[], amountOf: (item: T) => number) =>
  Math.round(items.reduce((sum, item) => sum + amountOf(item), 0) * 100) / 100;

/**
 * A category without a price counts as 0.
 */
export const listPriceOf = (category: CategoryInfoResponse) => category.categoryPrice?.amount ?? 0;
/**
 * An offered price of 0 is kept as a free ticket; only a missing one falls back to the list price.
 */
export const unitPriceOf = (category: CategoryInfoResponse) =>
  category.categoryOfferedPrice?.amount ?? listPriceOf(category);

/**
 * Three adults at 15.1 make 45.3. A category that nobody chose counts 0 times.
 */
export const calculateTotalFareForLeg = (categories: Categories, selections: Selections) =>
  sumOf(categories, each => unitPriceOf(each) * (selections[each.categoryName] ?? 0));

const calculateOriginalTotalFareForLeg = (categories: Categories, selections: Selections) =>
  sumOf(categories, each => listPriceOf(each) * (selections[each.categoryName] ?? 0));

/** The price of a booked leg, whose categories carry their own quantities. */
export const calculateTotalPriceFromCategories = (categories: Categories) =>
  sumOf(categories, each => unitPriceOf(each) * (each.categorySelectedQuantity ?? 0));

/** The same passengers ride all legs, so the first ticketed leg tells how many they are. */
const calculateTotalTickets = (legs: readonly LegCategorySelection[]) =>
  countOf(legs.find(leg => !leg.cashPayment)?.selections ?? {});

/**
 * Gives 0 for a leg without categories, as `extractCategories` then returns an empty list.
 */
export const calculateTotalTicketsFromExtraInfo = (legExtraInfo: LegExtraInfo) =>
  sumOf(extractCategories({ legExtraInfo }), each => each.categorySelectedQuantity ?? 0);

/** What is paid now, and what it would be without discounts. */
export function totalsOf(legs: readonly LegCategorySelection[]) {
  // Legs paid on the way are left out of both amounts. Each leg is rounded before the legs are
  // added, and the sum is rounded again.
  const ticketed = legs.filter(leg => !leg.cashPayment);
  return {
    amount: sumOf(ticketed, leg => calculateTotalFareForLeg(leg.categories, leg.selections)),
    originalAmount: sumOf(ticketed, leg => calculateOriginalTotalFareForLeg(leg.categories, leg.selections)),
    ticketCount: calculateTotalTickets(legs),
  };
}

/**
 * From 20 to 10 is 50. The conditions also keep the division sound: a price above an offer of 0 or
 * more can't be 0.
 */
const calculateDiscountPercentage = (price: number, offered: number) =>
  price > offered && offered >= 0 ? Math.round(((price - offered) / price) * 100) : 0;

export const getCategoryDiscount = (category: CategoryInfoResponse) =>
  calculateDiscountPercentage(listPriceOf(category), unitPriceOf(category));

/** "Applied 50% child passenger discount on bus ticket" */
export function calculateDiscountText(
  categories: Categories,
  selections: Selections,
  label: TextKey = texts.TicketWord,
) {
  // Chosen categories with a discount give one part each, in the order of `categories`. Adults get
  // the bare percentage, so 10% for adults and 50% for children read "10% and 50% child".
  const parts = categories.flatMap(category => {
    const [name, percent] = [category.categoryName, getCategoryDiscount(category)];
    if (!selections[name] || percent <= 0) return [];
    return name === 'ADULT' ? `${percent}%` : `${percent}% ${getCategoryDisplayName(name).toLowerCase()}`;
  });
  // Without any part the result is undefined and not an empty sentence, so a caller can leave the
  // text out.
  return parts.length > 0
    ? t(texts.PassengerDiscountApplied, [parts.join(` ${t('and')} `), t(label)])
    : undefined;
}
