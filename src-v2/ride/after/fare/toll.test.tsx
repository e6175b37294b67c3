/*
 * Renders FareLines for final fares that hold the toll as one line, as a toll and its VAT, or not
 * at all. Each case checks the toll line and that no change of fare is told.
 */
import { screen } from '@testing-library/react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { FareLines } from './FareLines';

const price = (amount: number) => ({ amount, currency: 'EUR' as const });
/**
 * Makes a breakup line of each entry, with the description as its key.
 */
const linesOf = (amounts: Record<string, number>) =>
  Object.entries(amounts).map(([description, amount]) => ({
    description,
    amount,
    amountWithCurrency: price(amount),
  }));

test.each([
  ['names it as the estimate does', { TOLL_CHARGES: 5 }, '€5.00 toll included'],
  ['names its VAT apart', { TOLL_CHARGE: 4.13, TOLL_VAT: 0.87 }, '€5.00 toll included'],
  ['has none', {}, '€5.00 toll, not included'],
])('a final fare that %s tells whether the toll is paid, and no higher fare', async (_, final, told) => {
  await signedInRider();
  // The fare without toll is 20 in each case, as in the estimate of 25 with its toll of 5. The
  // totals are 25, 25 (4.13 + 0.87 = 5) and 20, and none of them may count as a change.
  const total = 20 + Object.values(final).reduce((sum, amount) => sum + amount, 0);
  const booking = {
    estimatedFareWithCurrency: price(25),
    estimatedTotalFareWithCurrency: price(25),
    estimatedFareBreakup: linesOf({ TOLL_CHARGES: 5 }),
    fareBreakup: linesOf(final),
    bookingDetails: { fareProductType: 'ONE_WAY' },
  } as unknown as BookingAPIEntity;
  renderInApp(<FareLines booking={booking} ride={{ computedPriceWithCurrency: price(total) } as never} />);
  expect(screen.getByText(told)).toBeTruthy();
  expect(screen.queryByText(/The fare went/)).toBeNull();
});
