/*
 * Checks how the sheet reads a typed comma, which is a decimal mark in one app and groups
 * thousands in the other. The tip is a stub with a recording handler, so the tests see exactly
 * which numbers would be given.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { TipSheet } from './TipSheet';
import type { Tip } from './use-tip-handling';

// The app name is set before rendering, as it decides how the entry is read. Here 150 is over the
// limit, while "1,50" becomes 1.5 and passes.
test('who types 1,50 euros gives one and a half, not 150', async () => {
  freshApp();
  dispatch(sessionActions.setAppName('corvane'));
  const onConfirmAddTip = jest.fn();
  const tip = { currencySymbol: '€', tipPresetValues: [1, 2, 5], onConfirmAddTip } as unknown as Tip;
  renderInApp(<TipSheet tip={tip} onSubmitAndNavigate={jest.fn()} />);
  await rider.type('tip_custom_input', '150');
  await pass(500);
  expect(await rider.sees(/too high/)).toBe(true);
  await rider.type('tip_custom_input', '1,50');
  await pass(500);
  expect(await rider.sees(/too high/)).toBe(false);
  await rider.press('tip_add_button');
  expect(onConfirmAddTip.mock.calls).toEqual([[1.5]]);
});

// "1,500" is read as 1500, which isn't below 1000, so the first press must do nothing. The single
// recorded call with 12.5 proves that.
test('who types 1,500 rupees is told that it is too much, and doesn’t give 1.50', async () => {
  freshApp();
  const onConfirmAddTip = jest.fn();
  const tip = { currencySymbol: '₹', tipPresetValues: [10, 20], onConfirmAddTip } as unknown as Tip;
  renderInApp(<TipSheet tip={tip} onSubmitAndNavigate={jest.fn()} />);
  await rider.type('tip_custom_input', '1,500');
  expect(await rider.sees(/has to be less than ₹1000/)).toBe(true);
  await rider.press('tip_add_button');
  await rider.type('tip_custom_input', '12.50');
  await rider.press('tip_add_button');
  expect(onConfirmAddTip.mock.calls).toEqual([[12.5]]);
});
