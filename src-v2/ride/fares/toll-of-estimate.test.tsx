/*
 * Checks which note about tolls a rate card shows, by sending an estimate through
 * convertEstimateToPricingItem and rendering the result.
 */
import type { EstimateAPIEntity } from '@/api/entities/rides/estimates';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { convertEstimateToPricingItem } from '../search/pricing/convert-to-pricing-item';
import { OptionRateCard } from './OptionRateCard';

const price = (amount: number) => ({ amount, currency: 'INR' as const });

// The expected pair follows the order of the notes below: included, then extra. The first two
// cases have the same toll of 85 and differ just in whether the breakup lists it.
test.each([
  ['its fare holds the toll', [{ title: 'TOLL_CHARGES', priceWithCurrency: price(85) }], 85, [true, false]],
  ['the toll comes on top', [], 85, [false, true]],
  ['there is no toll on the way', [], 0, [false, false]],
])('a cab for now says so where %s', async (_, estimateFareBreakup, toll, expected) => {
  freshApp();
  const item = convertEstimateToPricingItem({
    id: 'cab',
    estimatedFareWithCurrency: price(800),
    estimateFareBreakup,
    tollChargesInfo: { tollNames: [], tollChargesWithCurrency: price(toll) },
  } as unknown as EstimateAPIEntity);
  if (!item) throw new Error('No option');
  renderInApp(<OptionRateCard item={item} onClose={() => {}} />);
  // The card has to be there first, or a note could seem absent because nothing was drawn yet.
  expect(await rider.sees('rate-card', 5000)).toBe(true);
  const notes = [/^Toll charges are included/, /^Tolls are extra\.$/];
  expect(await Promise.all(notes.map(note => rider.sees(note)))).toEqual(expected);
});
