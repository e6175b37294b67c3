/*
 * Checks `fareText` on ranges, equal bounds and decimals in two currencies.
 */
import { fareText } from './fare-text';

// The second row gives its bounds in reverse. The last one shows that a single fractional bound
// brings decimals to both.
it.each([
  [289, 324, 'INR', '₹289–324'],
  [150, 120, 'INR', '₹120–150'],
  [289.5, 289.5, 'INR', '₹290'],
  [8, 9, 'EUR', '€8–9'],
  [8.5, 9, 'EUR', '€8.50–9.00'],
] as const)('a fare from %s to %s in %s is %s', (from, to, currency, text) => {
  expect(fareText(from, to, currency)).toBe(text);
});
