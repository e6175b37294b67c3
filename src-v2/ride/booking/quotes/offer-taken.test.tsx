import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { dispatch } from '@/app/store/store';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { lookingForRidesActions } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { QuoteSelectionFlow } from './QuoteSelectionFlow';

afterEach(cleanupAsync);

const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';

test.each([
  ['takes itself while the rider looks on', false, 1],
  ['waits while the rider is asked whether to stop the search', true, 0],
])('the first offer %s', async (_, isAsked, taken) => {
  await signedInRider();
  const validTill = new Date(Date.now() + 60_000).toISOString();
  const estimatedFareWithCurrency = { amount: 120, currency: 'INR' };
  const offer = { id: 'first', validTill, quoteDetails: { contents: {} }, estimatedFareWithCurrency };
  dispatch(lookingForRidesActions.searchAnswered({ quotes: [offer as never] }));
  renderInApp(<QuoteSelectionFlow />);
  await pass(2000);
  if (isAsked) await act(async () => refsContext.stopSearchModalRef.current?.present());
  await pass(10_000);
  expect(backend.sent(CONFIRM)).toHaveLength(taken);
});
