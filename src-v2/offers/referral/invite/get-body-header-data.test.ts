/*
 * Checks which state getBodyHeaderData picks and how it writes the amount already paid.
 */
import { getBodyHeaderData } from './get-body-header-data';

// The amount stays at 10, so only currency and UPI id decide the type.
test.each([
  ['₹', undefined, 'Referral Earnings'],
  ['₹', 'asha@upi', 'Pending Earnings'],
  // There are no UPI ids to ask for.
  ['€', undefined, 'Pending Earnings'],
])('money to collect in %s with the UPI id %s shows as %s', (currencySymbol, payoutVpa, type) => {
  expect(getBodyHeaderData({ currencySymbol, payoutVpa, amountToCollect: 10 })?.type).toBe(type);
});

// With 12.5 paid, rupees show as 13 and euros as 12.50.
test.each([
  ['₹', '₹13  ➔'],
  ['€', '€12.50  ➔'],
])('earnings in %s are written as %s', (currencySymbol, btnText) => {
  expect(getBodyHeaderData({ currencySymbol, amountToCollect: 0, amountPaid: 12.5 })).toMatchObject({
    btnText,
  });
});
