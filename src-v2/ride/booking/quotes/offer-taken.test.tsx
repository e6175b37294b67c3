/*
 * Checks when an offer may be taken and when a press may cancel the search. The first test runs
 * the whole flow against the fake backend and counts confirm requests; the second renders the view
 * alone with mock callbacks.
 */
import { act, cleanupAsync, fireEvent, screen } from '@testing-library/react-native/pure';
import { dispatch } from '@/app/store/store';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { backend } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { lookingForRidesActions } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { QuoteSelectionFlow } from './QuoteSelectionFlow';
import { QuoteSelectionView } from './QuoteSelectionView';

// The pure entry of the library doesn't clean up by itself, so this has to.
afterEach(cleanupAsync);

const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';

// The last column is the number of confirm requests expected.
test.each([
  ['takes itself while the rider looks on', false, 1],
  ['waits while the rider is asked whether to stop the search', true, 0],
])('the first offer %s', async (_, isAsked, taken) => {
  await signedInRider();
  // A minute outlasts the 12 seconds that pass below, so the offer can't end by itself and hide
  // the result.
  const validTill = new Date(Date.now() + 60_000).toISOString();
  const estimatedFareWithCurrency = { amount: 120, currency: 'INR' };
  const offer = { id: 'first', validTill, quoteDetails: { contents: {} }, estimatedFareWithCurrency };
  dispatch(lookingForRidesActions.searchAnswered({ quotes: [offer as never] }));
  renderInApp(<QuoteSelectionFlow />);
  await pass(2000);
  // The question comes two seconds in, while the countdown is still running.
  if (isAsked) await act(async () => refsContext.stopSearchModalRef.current?.present());
  await pass(10_000);
  expect(backend.sent(CONFIRM)).toHaveLength(taken);
});

test('a second press on the slide, in whose place the offers come, doesn’t cancel the search', async () => {
  const cancel = jest.fn();
  renderInApp(
    <QuoteSelectionView
      quotes={[]}
      isLoading
      isHeard
      isGlobalConfirming={false}
      isCancelling={false}
      selection={{ type: 'IDLE' }}
      autoConfirmSecondsLeft={0}
      onConfirm={jest.fn()}
      onCancelAutoConfirm={jest.fn()}
      onCancelSearch={cancel}
    />,
  );
  // Looks the button up again for each press.
  const press = () => fireEvent.press(screen.getByTestId('cancel-search'));
  press();
  // The press right after mounting is ignored; the same press one second later counts.
  expect(cancel).not.toHaveBeenCalled();
  await pass(1000);
  press();
  expect(cancel).toHaveBeenCalledTimes(1);
});
