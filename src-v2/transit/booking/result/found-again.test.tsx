/*
 * Checks that riders find again what they bought, and that the app follows the right journey for
 * the right time. The first two tests press through a purchase in the whole app and look at which
 * screen is in front. The others seed tickets at the mock backend, load them with collectTickets
 * and read the live journey from the store. Where time matters, JourneyFollower is rendered and
 * the clock moved on by hours.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { selectTabs } from '@/config/selectors';
import { boughtJourneys } from '@/devtools/mock-backend/tickets/purchases';
import { seedLiveTickets } from '@/devtools/mock-backend/tickets/seeded-tickets';
import { storedJourneys } from '@/devtools/mock-backend/transit/journeys/stored-journeys';
import { backend, refusal } from '@/testing/backend';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { typeBusCode } from '@/testing/ways/boarding-way';
import { selectJourneyWithId } from '../../journey/journey-selectors';
import { selectNextLiveJourneyId } from '../../live/followed-journey';
import { JourneyFollower } from '../../live-screens/JourneyFollower';
import { collectTickets } from './settle-order';

// Jest lifts these calls above the imports, so the factories have to `require` the fakes
// themselves instead of using an imported name.
jest.mock('@/platform/camera/CameraPreview', () => require('@/testing/fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('@/testing/fake-camera').permissions);
// Rendering the app and walking through a purchase can outlast Jest's default of five seconds by
// far.
jest.setTimeout(240_000);

const screenInFront = () => navigationRef.getCurrentRoute()?.name;
const leadsTo = (screen: string) => eventually(() => expect(screenInFront()).toBe(screen), 30_000);

/**
 * The story is opened after the app is rendered, so it takes effect in a running app.
 */
async function openApp(story: string) {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', story)));
}

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  // Keeps calls to the global fetch off the real network.
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('No time server'));
});
afterEach(cleanupAsync);

test('a pass bought on a tourist bus, in a city without a tab for passes, is shown and not sold again', async () => {
  await openApp('home');
  navigate('busOtpFlow', {});
  await typeBusCode(rider, 'L3404');
  await rider.press('activate-ticket-button');
  for (const press of ['tourist-bus-buy', 'payment_page_pay', 'stand-in-paid']) {
    await rider.press(press);
    // Gives the next page time to open before its button is pressed.
    await pass(2000);
  }
  await leadsTo('passesTab_homeScreen');
  expect(await rider.sees('tourist-pass', 10_000)).toBe(true);

  // The same bus code once more: it must now lead straight to the pass, and the single paid period
  // shows that no second one was bought.
  navigate('busOtpFlow', {});
  await typeBusCode(rider, 'L3404');
  await rider.press('activate-ticket-button');
  await leadsTo('passesTab_homeScreen');
  expect(turn('paidPassPeriods')).toHaveLength(1);
});

test('a ticket bought in a city without a tab for tickets is shown, though its code comes late, and home leads back to it', async () => {
  await openApp('buy-metro');
  turn('setSwitch', 'ticketIsLate', true);
  dispatch(sessionActions.setOperatingCity('hubli'));
  // The precondition of this test. If this city were given a tab for tickets, the rest could pass
  // without proving anything.
  expect(selectTabs(store.getState())).not.toContain('TicketsTab');
  for (const press of ['journey-info-pay-button', 'payment_page_pay', 'stand-in-paid']) {
    await rider.press(press);
    await pass(2000);
  }
  await leadsTo('ticketsTab_homeScreen');
  // The screen opens before there is a code, and swaps the notice for the QR code without the
  // rider doing anything.
  expect(await rider.sees('ticket-issuing', 5000)).toBe(true);
  expect(await rider.sees('qr-carousel-pressable-0', 30_000)).toBe(true);

  const [{ id }] = turn('boughtJourneys') as [{ id: string }];
  const { liveJourneyId, isOnJourney } = store.getState().session;
  // Buying makes the journey the live one, but doesn't count as having set out on it.
  expect([liveJourneyId, isOnJourney]).toEqual([id, false]);
  navigate('homeTab_homeScreen');
  await rider.press(`held-ticket-${id}`);
  await leadsTo('ticketsTab_homeScreen');

  navigate('myRidesScreen', {});
  await rider.press(`ride-card-${id}`);
  await leadsTo('showTicketScreen');
});

test('a ticket that is bought on the way leaves the journey under way alone', async () => {
  await startStory('home');
  dispatch(sessionActions.setLiveJourneyId('under-way'));
  await settled(seedLiveTickets(['metro']));
  const bought = boughtJourneys().at(-1)?.id;
  await settled(collectTickets(bought));
  // Shows that the bought journey did load, so that the unchanged live journey below isn't merely
  // the result of a failed load.
  expect(selectJourneyWithId(store.getState(), bought)?.journeyId).toBe(bought);
  expect(store.getState().session.liveJourneyId).toBe('under-way');
});

// For a journey under way, the end lies somewhere between the two times tried: after 14 hours it
// is still followed, after 18 it is over.
test.each([
  ['never set out on ends with its tickets', 'CONFIRMED', 18, false],
  ['set out on just before its ticket ran out is followed further', 'INPROGRESS', 14, true],
  ['went on with the phone off is over the next day, also for the backend', 'INPROGRESS', 18, false],
] as const)('a journey that the rider %s', async (_, status, hours, isFollowed) => {
  await startStory('home');
  await settled(seedLiveTickets(['metro']));
  const bought = boughtJourneys().at(-1)?.id ?? '';
  await settled(collectTickets(bought));
  dispatch(sessionActions.setLiveJourneyId(bought));
  renderInApp(<JourneyFollower />);
  await pass(2000);
  expect(store.getState().session.liveJourneyId).toBe(bought);
  // Changes the status at the backend alone, after the app has loaded the journey, so the app has
  // to learn of it by itself.
  for (const journey of boughtJourneys()) storedJourneys.save({ ...journey, status });
  await rider.turn('advanceClock', hours * 3_600_000);
  await pass(5000);
  expect(store.getState().session.liveJourneyId).toBe(isFollowed ? bought : null);
  // The app mustn't just forget the journey: one that it gives up has to be ended at the backend,
  // too, or it would stay 'INPROGRESS' there.
  const isOnAtBackend = boughtJourneys().some(journey => journey.status === 'INPROGRESS');
  expect(isOnAtBackend).toBe(isFollowed);
});

test('old journeys that the backend won’t end are left once each, and none takes the place of the other', async () => {
  await startStory('home');
  await settled(seedLiveTickets(['metro', 'bus']));
  for (const journey of boughtJourneys()) {
    storedJourneys.save({ ...journey, status: 'INPROGRESS' });
    await settled(collectTickets(journey.id));
  }
  // One of the two is live. The other is a candidate to take its place, which is what could make
  // them alternate without end.
  dispatch(sessionActions.setLiveJourneyId(boughtJourneys()[0]?.id ?? null));
  renderInApp(<JourneyFollower />);
  await pass(2000);
  // From here on, ending a journey is refused, so the app has to let go of it without the
  // backend's consent.
  backend.answer('POST /multimodal/:id/complete', refusal(400));
  await rider.turn('advanceClock', 72 * 3_600_000);
  await pass(20_000);
  expect(store.getState().session.liveJourneyId).toBeNull();
  expect(selectNextLiveJourneyId(store.getState())).toBeNull();
  // Two journeys, two requests: a refusal isn't followed by another try, even with 20 seconds left
  // to make one.
  expect(backend.bodies('POST /multimodal/:id/complete')).toHaveLength(2);
});
