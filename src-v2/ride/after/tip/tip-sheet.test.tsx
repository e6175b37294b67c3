import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { TipSheet } from './TipSheet';
import type { Tip } from './use-tip-handling';

test('who types 1,50 euros is warned of a tip of 150', async () => {
  freshApp();
  const tip = { currencySymbol: '€', tipPresetValues: [1, 2, 5] } as unknown as Tip;
  renderInApp(<TipSheet tip={tip} onSubmitAndNavigate={jest.fn()} />);
  await rider.type('tip_custom_input', '15');
  await pass(500);
  expect(await rider.sees(/too high/)).toBe(false);
  await rider.type('tip_custom_input', '1,50');
  await pass(500);
  expect(await rider.sees(/too high/)).toBe(true);
});
