/*
 * Checks the warning thresholds at their edges, then takes one mounted sheet through typing,
 * pausing, submitting and reopening. The steps of the second test build on one another, so their
 * order matters.
 */
import { screen } from '@testing-library/react-native/pure';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { CustomTipModal } from './CustomTipModal';
import { amountTexts, TIP_WARNING_KEYS, warningLevelOf } from './tip-warnings';

// 199 and 200 stand on either side of a limit, which shows that a limit belongs to the level it
// opens.
test.each([
  [199, '₹', undefined],
  [200, '₹', 'high'],
  [300, '₹', 'veryHigh'],
  [500, '₹', 'tooHigh'],
  [24, '€', undefined],
  [25, '€', 'high'],
  [50, '€', 'veryHigh'],
  [100, '€', 'tooHigh'],
])('%d %s is warned of as %s', (amount, symbol, level) => {
  expect(warningLevelOf(amount, symbol)).toBe(level);
});

test('letters don’t count, cents do, the warning waits for a pause, and the next opening starts empty', async () => {
  freshApp();
  const onSubmit = jest.fn();
  const modal = (visible: boolean) => (
    <CustomTipModal
      visible={visible}
      onSubmit={onSubmit}
      onClose={jest.fn()}
      warningKeys={TIP_WARNING_KEYS}
      titleKey={amountTexts.AddAmount}
      submitKey={amountTexts.AddAmount}
      descriptionKey={amountTexts.OneHundredPercentOfTheAmountGoesDirectlyToDrivers}
    />
  );
  renderInApp(modal(true));
  await rider.type('custom-tip-input', '0');
  // Zero can't be submitted; the list of calls below would otherwise begin with it.
  await rider.press('custom-tip-submit-btn');
  // Without the letter this is 998, beyond the highest threshold of either currency.
  await rider.type('custom-tip-input', '9a98');
  expect(await rider.sees(/too high/)).toBe(false);
  await pass(500);
  expect(await rider.sees(/too high/)).toBe(true);
  await rider.press('custom-tip-submit-btn');
  await rider.type('custom-tip-input', '1.50');
  await rider.press('custom-tip-submit-btn');
  expect(onSubmit.mock.calls).toEqual([[998], [1.5]]);

  // The sheet stays mounted through both renders, so it has to clear its text itself.
  screen.rerender(modal(false));
  screen.rerender(modal(true));
  expect(screen.getByTestId('custom-tip-input').props.value).toBe('');
  expect(await rider.sees(/too high/)).toBe(false);
});
