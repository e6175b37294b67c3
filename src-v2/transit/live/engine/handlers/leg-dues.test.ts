/*
 * Books a leg's ride while the selection of its fare is rejected with a 400 that speaks of unpaid
 * dues, and expects the prompt for dues instead of a toast.
 */
import { store } from '@/app/store/store';
import { startStory } from '@/testing/fresh-app';
import { settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { LiveJourneyLeg } from '../legs/live-leg';
import type { JourneyHandlerContext } from './handler-context';
import { bookLegRide } from './ride-handlers';

test('a rider whose next ride is refused for dues can pay them in the middle of the journey', async () => {
  await startStory('payment-fails');
  const data = { errorCode: 'INVALID_REQUEST', errorMessage: 'Please clear your dues before booking' };
  const selectPricingId = () => Promise.reject({ status: 400, data });
  const context = { actions: { selectPricingId } } as unknown as JourneyHandlerContext;
  await settled(bookLegRide(context, { staticInfo: { legOrder: '1' } } as LiveJourneyLeg, 'estimate-1'));
  // When `promptForDues` gives something truthy, `goOnWithout` returns there; otherwise it falls
  // through to the `CouldNotBookRide` toast.
  expect(store.getState().dues.isPromptWanted).toBe(true);
  expect(toasts()).toEqual([]);
});
