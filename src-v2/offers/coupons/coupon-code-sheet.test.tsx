/*
 * Checks that the coupon sheet's closing timer dies with the sheet, and that a sheet shown
 * afterwards still closes itself exactly once.
 */
import { View } from 'react-native';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { CouponCodeSheet } from './CouponCodeSheet';

test('a sheet that the rider sent away after success doesn’t close the next one', async () => {
  await signedInRider();
  const close = jest.fn();
  const sheet = (
    <CouponCodeSheet
      couponCode="CITY20"
      onCouponCodeChange={() => {}}
      onApply={() => true}
      onClose={close}
      onViewMorePress={() => {}}
    />
  );
  const { rerender } = renderInApp(sheet);
  await rider.press('coupon-sheet-apply-button');
  // Unmounts the sheet while its 1300 ms timer is running; the 2000 ms that follow would be enough
  // for it to fire.
  rerender(<View />);
  await pass(2000);
  expect(close).not.toHaveBeenCalled();

  // Mounts a new sheet, which starts at the entry step again.
  rerender(sheet);
  await rider.press('coupon-sheet-apply-button');
  await pass(2000);
  expect(close).toHaveBeenCalledTimes(1);
});
