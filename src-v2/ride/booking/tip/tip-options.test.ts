/*
 * Feeds bare ride options to the tip functions and compares the lists they return, first for a
 * whole search and then for raising one by its chosen ids. The objects carry just the four fields
 * that those functions read.
 */
import {
  getAvailableTipOptions,
  getAvailableTipOptionsForBoostModal,
  getPersistedTipOptions,
  tipAmount,
} from './tip-options';

const option = (id: string, smartTip?: number, tipOptions?: number[]) => ({
  id,
  tripMode: 'DynamicOffer' as const,
  tipOptions,
  smartTipSuggestion: { value: smartTip },
});
const quote = { ...option('quote', 40), tripMode: 'RideOtp' as const };

// The step is half the suggestion, rounded up to a ten: 25 gives 20, so the list is 0, 20, 25 and
// 45. At 15 the suggestion still beats the option's own [5], but 10 isn't above the smallest smart
// tip, so there the own list [0, 5] is used.
test.each([
  ['25 suggested', [option('a', 25)], [0, 20, 25, 45]],
  ['40 suggested', [option('a', 40)], [0, 20, 40, 60]],
  ['15 suggested', [option('a', 15, [5])], [0, 10, 15, 25]],
  ['10 suggested', [option('a', 10, [0, 5])], [0, 5]],
  ['an empty list', [option('a', 0, [])], []],
  ['nothing of its own', [option('a')], [0, 10, 20, 30]],
  ['a fixed quote first', [quote, option('a', 25)], []],
  ['no option', [], [0, 10, 20, 30]],
])('tips for %s', (_, options, tips) => {
  expect(getAvailableTipOptions(true, options)).toEqual(tips);
});

test('a tip shows its cents, if it has any', () => {
  expect([0, 2, 1.5].map(tipAmount)).toEqual(['0', '2', '1.50']);
});

test('a running search is raised by the first chosen option that takes tips', () => {
  const options = [option('none', 0, []), quote, option('own', 0, [0, 7])];
  // "gone" matches no option, "none" has neither tips nor a suggestion, and the quote is passed
  // over for its fixed fare despite its suggested 40.
  expect(getAvailableTipOptionsForBoostModal(['gone', 'none', 'quote', 'own'], options)).toEqual([0, 7]);
  // The defaults don't step in here, as they are for an empty selection, not for chosen options
  // that take no tips.
  expect(getAvailableTipOptionsForBoostModal(['none'], options, true)).toEqual([]);
  expect(getAvailableTipOptionsForBoostModal([], options)).toEqual([]);
  expect(getPersistedTipOptions([0, 5], ['own'], options, true)).toEqual([0, 5]);
  expect(getPersistedTipOptions(null, [], options, true)).toEqual([0, 10, 20, 30]);
});
