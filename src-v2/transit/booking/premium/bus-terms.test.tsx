/*
 * Checks that the terms sheet names the kinds of buses that fit the pass it is opened for.
 */
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { BusPassTermsAndConditionsSheet } from '../../ticket-screens/premium/BusPassTermsAndConditionsSheet';

// Only 'gold' sets isGoldPass, so the second row covers the sheet's other wording.
test.each([
  ['gold', /buses without air conditioning/],
  ['diamond', /buses with and without air conditioning/],
])('a %s pass says in which buses it is valid', async (kind, words) => {
  await signedInRider();
  renderInApp(<BusPassTermsAndConditionsSheet visible setVisible={() => {}} isGoldPass={kind === 'gold'} />);
  expect(await rider.sees(words, 5000)).toBe(true);
});
