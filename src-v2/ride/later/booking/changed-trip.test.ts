import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { store } from '@/app/store/store';
import { backend, noNetwork } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

jest.setTimeout(180_000);
afterEach(cleanupAsync);

const CONFIRM = 'POST /rideSearch/quotes/:id/confirm';
const LIST = 'GET /rideBooking/list';
const stage = (name: string) =>
  eventually(() => expect(store.getState().session.bottomSheetStage).toBe(name), 20_000);

async function chooseRide() {
  await rider.press('intercity-view-fares');
  await rider.sees(/^Slide to book Mini$/, 20_000);
  await rider.slide('slide-to-confirm');
  await rider.sees('book-summary', 10_000);
}

test.each([
  ['and the app has heard of it since', 60_000],
  ['and the app hasn’t heard of it yet', 0],
])(
  'who changes a trip whose booking got no answer is told that the earlier one is booked, %s',
  async (_, heardMs) => {
    await startStory('home');
    await renderApp();
    await eventually(() => expect(backend.calls()).toContain('POST /serviceability/origin'));
    await rider.press('home_where_are_you_going');
    await rider.type('stop-input-0', 'Mysore Pal');
    await rider.press(/^Mysore Palace$/);
    await rider.press('intercity-pickup-time');
    await rider.press('search_intercity_date_picker_done');
    await rider.turn('failNext', 'POST /rideSearch/quotes/:quoteId/confirm', 'answerLost');
    backend.answer(LIST, noNetwork);
    await chooseRide();
    await rider.press('book-summary');
    await eventually(() => expect(toasts()).toContain('NoConnectionToBook'), 60_000);
    if (heardMs) {
      backend.answer(LIST);
      await pass(heardMs);
    }
    backend.forgetSent();

    await rider.press('header-back');
    await stage('ChooseRide');
    await rider.press('stage-back');
    await rider.type('pickup-input', 'Whitefie');
    await rider.press(/^Whitefield$/);
    await pass(5000);
    await rider.press('confirm-pickup');
    await stage('IntercitySearchDetails');
    if (heardMs) await rider.press('intercity-view-fares');
    else {
      await chooseRide();
      await act(async () => backend.answer(LIST));
      await rider.press('book-summary');
    }
    expect(await rider.sees(/^You already have a ride at that time/, 20_000)).toBe(true);
    expect(backend.sent(CONFIRM)).toEqual([]);
  },
);
