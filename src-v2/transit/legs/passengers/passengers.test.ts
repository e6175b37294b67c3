/*
 * Checks the rules for who travels, what they pay and which seats they get, mostly on plain
 * functions with one small price list. The last test renders the selection hook, because keeping a
 * choice from one fare to the next depends on its state and its effect.
 */
import { act, renderHook } from '@testing-library/react-native';
import { modeTexts } from '../../modes/mode-texts';
import {
  type Categories,
  categoryChoices,
  exchangePassenger,
  getDefaultCategory,
  handleCategoryQuantityChange,
} from './selections';
import { calculateDiscountText, calculateTotalFareForLeg } from './totals';
import { useFrfsCategorySelection } from './use-frfs-category-selection';

/**
 * A category with one number is offered at its list price, so it has no discount. The cast is
 * needed because only the fields that these tests read are filled in.
 */
const priced = (prices: Record<string, [number, number?]>) =>
  Object.entries(prices).map(([name, [price, offered = price]]) => ({
    categoryId: name,
    categoryName: name,
    categoryPrice: { amount: price },
    categoryOfferedPrice: { amount: offered },
  })) as unknown as Categories;
/**
 * The order matters below: seats and discount texts follow it. There is no MALE, so a male rider
 * falls back to ADULT.
 */
const categories = priced({ CHILD: [20, 10], ADULT: [15.1], FEMALE: [8, 7] });

test('the default passenger fits the rider', () => {
  const defaults = ['FEMALE', 'MALE', undefined].map(
    gender => getDefaultCategory(categories, gender)?.categoryName,
  );
  expect(defaults).toEqual(['FEMALE', 'ADULT', 'ADULT']);
});

// The first row is at the cap of 5 and stays as it was. In the last, removing the only child
// leaves one passenger of the default category.
test.each([
  [{ ADULT: 5 }, 'CHILD', true, { ADULT: 5 }],
  [{ ADULT: 2 }, 'CHILD', true, { ADULT: 2, CHILD: 1 }],
  [{ ADULT: 2, CHILD: 1 }, 'CHILD', false, { ADULT: 2 }],
  [{ CHILD: 1 }, 'CHILD', false, { ADULT: 1 }],
] as const)('%j with %s up: %s', (before, name, isUp, after) => {
  expect(handleCategoryQuantityChange(before, name, isUp, categories, 'MALE', 5)).toEqual(after);
});

// The total stays the same in every row. In the third there is nobody to swap with, so nothing
// changes; in the last the default category itself is reduced, so the first other one, CHILD,
// takes the seat.
test.each([
  [{ ADULT: 2 }, 'CHILD', true, { ADULT: 1, CHILD: 1 }],
  [{ CHILD: 2 }, 'ADULT', true, { CHILD: 1, ADULT: 1 }],
  [{ CHILD: 2 }, 'CHILD', true, { CHILD: 2 }],
  [{ CHILD: 1, ADULT: 1 }, 'CHILD', false, { ADULT: 2 }],
  [{ ADULT: 1 }, 'ADULT', false, { CHILD: 1 }],
] as const)('in as many seats, %j with %s up: %s', (before, name, isUp, after) => {
  expect(exchangePassenger(before, name, isUp, categories, 'MALE')).toEqual(after);
});

// From 8 to 7 is 12.5%, which rounds to 13. The child comes first because the text follows the
// categories and not the selections.
test('totals are whole paise, and name the discounts that were chosen', () => {
  expect(calculateTotalFareForLeg(categories, { ADULT: 3 })).toBe(45.3);
  expect(calculateDiscountText(categories, { ADULT: 1 })).toBeUndefined();
  expect(calculateDiscountText(categories, { FEMALE: 1, CHILD: 1 }, modeTexts.BusTicketWord)).toBe(
    'Applied 50% child and 13% female passenger discount on bus ticket',
  );
});

// CHILD is first in the price list and so takes seat "a", though ADULT is first in the selections.
test('each chosen seat goes to one passenger', () => {
  const choices = categoryChoices({ categories, selections: { ADULT: 2, CHILD: 1 } }, ['a', 'b', 'c']);
  expect(choices.map(({ seatIds }) => seatIds)).toEqual([['a'], ['b', 'c']]);
});

test('who travels holds for a fare with the same categories, also while it loads, and for no other', () => {
  const withChildren = priced({ ADULT: [20], CHILD: [10] });
  const { result, rerender } = renderHook(
    (fares: Categories) =>
      useFrfsCategorySelection({ categories: fares, resetKey: fares.map(fare => fare.categoryName) }),
    { initialProps: withChildren },
  );
  for (const name of ['ADULT', 'CHILD'] as const)
    act(() => result.current.handleCategoryQuantityChange(name, true));
  // An empty list changes the key, but the hook clears no choice until something is on sale.
  rerender([]);
  rerender(priced({ ADULT: [45], CHILD: [20] }));
  expect(result.current.selections).toEqual({ ADULT: 2, CHILD: 1 });
  rerender(priced({ ADULT: [45] }));
  expect(result.current.selections).toEqual({ ADULT: 1 });
  // The choice was dropped when the fare without children came, so the old fare starts again from
  // one adult.
  rerender(withChildren);
  expect(result.current.selections).toEqual({ ADULT: 1 });
});
