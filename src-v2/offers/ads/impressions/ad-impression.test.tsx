/*
 * Checks when an ad's impression is counted, by moving a fake view of height 100 through a mocked
 * screen and reading the number of logged events after each step.
 */
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import type { AdItem } from '../ad-config-slice';
import { logAdEvent } from '../ad-events';
import { useAdImpression } from './use-ad-impression';

jest.mock('../ad-events', () => ({ logAdEvent: jest.fn() }));
jest.mock('@/app/routes/use-is-in-front', () => ({ useIsInFront: jest.fn() }));

it('counts an ad once, when half of it has been scrolled into a screen that the rider sees', async () => {
  freshApp();
  let top = 5000;
  const item = { campaign_id: 'c', campaign_item_id: 'i' } as AdItem;
  const { result, rerender } = renderHookInApp(() => useAdImpression({ item, viewUnitId: 'unit' }), {});
  const view = { measureInWindow: (tell: (...box: number[]) => void) => tell(0, top, 100, 100) };
  Object.assign(result.current.ref, { current: view });

  // Running totals, not counts per step. At -51 only 49 of 100 are visible, so nothing counts; at
  // -50 exactly half is, which counts. The last step adds nothing, as the ad was counted already.
  const counted: number[] = [];
  for (const [isInFront, at] of [
    [true, 5000],
    [false, 0],
    [true, -51],
    [true, -50],
    [true, 0],
  ] as const) {
    jest.mocked(useIsInFront).mockReturnValue(isInFront);
    top = at;
    rerender({});
    await pass(2000);
    counted.push(jest.mocked(logAdEvent).mock.calls.length);
  }
  expect(counted).toEqual([0, 0, 0, 1, 1]);
});
