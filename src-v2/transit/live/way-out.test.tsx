/*
 * Follows riders who buy another way while a journey is under way, and checks which of the two the
 * app goes on with. The tests press through the real screens, while `turn` plays the backend's
 * part: it settles payments, lets tickets expire and moves the trip along. The outcome is read
 * from the store's `liveJourneyId`, the current route and the toasts. Most tests start from
 * `seekWayOut`, which leaves them looking at another way with the first journey still followed.
 */
import { act, cleanupAsync } from '@testing-library/react-native';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { store } from '@/app/store/store';
import { AIRPORT } from '@/devtools/mock-backend/city/mock-places';
import { startRideTo } from '@/places/search/start/start-search';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { selectLiveJourney } from '../journey/live-journey-slice';
import { goToLiveJourney } from './exits';

jest.setTimeout(240_000);

/**
 * Read anew at each call, as the followed journey changes in the middle of a test.
 */
const followed = () => store.getState().session.liveJourneyId;
const airport = { title: 'Airport', lat: AIRPORT.lat, lng: AIRPORT.lon, serviceable: true };
/** What home shows of the trip that is being put together. */
const begun = () => {
  const { bottomSheetStage, searchedStops } = store.getState().session;
  return [bottomSheetStage, searchedStops[0]?.title];
};
const route = () => navigationRef.getCurrentRoute();

/**
 * The pause after each press lets a screen or sheet arrive before the next id is looked for.
 */
async function pressAll(...ids: string[]) {
  for (const id of ids) {
    await rider.press(id);
    await pass(2000);
  }
}

/** Sets out, and looks at another way. Gives the journey under way. */
async function seekWayOut() {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'live-metro') as Promise<void>);
  await pressAll('start-journey-button', 'journey-options-button', 'journey-option-others');
  await pressAll('public-transit-item');
  return followed() ?? '';
}

/**
 * Takes the last of the backend's list as the newest.
 */
const newestBought = () => (turn('boughtJourneys') as { id: string }[]).at(-1)?.id;

afterEach(cleanupAsync);

test('who has left the payment for another way goes on with that way once it is paid, and reads what becomes of the one before', async () => {
  const before = await seekWayOut();
  // The chips are the ways on offer. The second one is bought here, and an empty id stands in if
  // there is none, so that the press has nothing to find.
  const chips = (await rider.shown()).filter(id => id.startsWith('journey-option-chip-'));
  await pressAll(chips[1] ?? '', 'journey-info-pay-button', 'payment_page_pay', 'stand-in-pending');
  // The rider leaves while the order is still pending. It isn't settled until further down, when
  // they are somewhere else in the app.
  await pressAll('payment-processing-back', 'payment-cancel-yes');
  act(() => navigate('homeTab_homeScreen'));
  await pass(2000);
  // A payment that was left changes nothing yet: the first journey is still followed.
  expect(followed()).toBe(before);
  act(() => void startRideTo(airport, 'test'));
  await eventually(() => expect(begun()).toEqual(['ConfirmPickup', 'Airport']));
  turn('settlePendingOrders', 'paid');
  await eventually(() => expect(toasts()).toContain('LeftPaymentSucceeded'), 30_000);
  // Only the settled payment makes the switch, although the rider is at home with another search
  // open.
  expect(followed()).toBe(newestBought());
  await pass(1000);
  // Two messages wait in turn. The first leads to the new ticket, and the second to the one of the
  // journey before.
  await rider.press(/^Show$/);
  await eventually(() => expect(route()?.params).toMatchObject({ journeyId: followed(), isNew: true }));
  await rider.press(/^Show it$/);
  await eventually(() => expect(route()?.params).toMatchObject({ journeyId: before }));
  await rider.press('ticket-follow-journey');
  await eventually(() => expect(route()?.name).toBe('liveTab_homeScreen'));
  // The ride that they were putting together isn't what led to the ticket.
  expect(begun()).toEqual(['ConfirmPickup', 'Airport']);
});

test('who buys another way on the way goes on with that one alone, and is led to the ticket that they can cancel', async () => {
  const before = await seekWayOut();
  await pressAll('journey-info-pay-button', 'payment_page_pay', 'stand-in-paid');
  await eventually(() => expect(route()?.name).toBe('ticketsTab_homeScreen'), 30_000);
  // Unlike in the test above, no ride was being put together, so home is back at its first stage.
  expect(begun()).toEqual(['Home', undefined]);
  expect(followed()).not.toBe(before);
  expect(followed()).toBe(newestBought());
  expect(toasts()).toContain('EarlierTicketIsValid');
  await rider.press(/^Show it$/);
  await eventually(() => expect(route()?.params).toMatchObject({ journeyId: before }));

  // Completes the new journey, to see whether the earlier one, whose ticket still stands, comes
  // back by itself.
  act(() => navigate('liveTab_homeScreen', {}));
  await pressAll(
    'close-button',
    'journey-options-button',
    'journey-option-complete',
    'journey-confirm-button',
  );
  await eventually(() => expect(followed()).toBeNull());
  // Coming back from the background mustn't take up the earlier journey. Only the rider's own step
  // to it, further down, does that.
  act(putAway);
  act(takeUp);
  await pass(10_000);
  expect(followed()).toBeNull();
  act(() => goToLiveJourney(before));
  await pass(2000);
  expect(followed()).toBe(before);
});

test('whose ticket has run out before they board buys another one, and isn’t told that the earlier one is good', async () => {
  freshApp();
  await renderApp();
  await settled(turn('openStory', 'bus-inline') as Promise<void>);
  const before = followed() ?? '';
  turn('expireTickets');
  // The press is tried again until the notice is there, since the app has to find out first that
  // the ticket has expired.
  await eventually(() => rider.press('notice-other-options'), 90_000);
  await pressAll('public-transit-item', 'journey-info-pay-button', 'payment_page_pay', 'stand-in-paid');
  await eventually(() => expect(followed()).not.toBe(before), 30_000);
  await pass(3000);
  // `newsOfEarlierTicket` speaks of a ticket only if it is still good and can be cancelled, or if
  // the rider is behind the gates.
  expect(toasts()).not.toContain('EarlierTicketIsValid');
  act(() => navigate('liveTab_homeScreen', {}));
  await pass(3000);
  // `LostTicketNotice` carries the second id. It has to be gone, as the journey followed now has a
  // ticket of its own.
  expect([await rider.sees('live-journey-overview'), await rider.sees('live-ticket-lost')]).toEqual([
    true,
    false,
  ]);
});

test('whose payment goes through after they have bought and begun yet another way stays on that', async () => {
  await seekWayOut();
  const chips = (await rider.shown()).filter(id => id.startsWith('journey-option-chip-'));
  await pressAll(chips[1] ?? '', 'journey-info-pay-button', 'payment_page_pay', 'stand-in-pending');
  await pressAll('payment-processing-back', 'payment-cancel-yes');
  // Two orders are open in turn: the second chip's stays pending, while the first chip's is paid
  // at once and becomes the journey under way.
  await pressAll(chips[0] ?? '', 'journey-info-pay-button', 'payment_page_pay', 'stand-in-paid');
  await eventually(() => expect(route()?.name).toBe('ticketsTab_homeScreen'), 30_000);
  const latest = followed();
  expect(latest).toBe(newestBought());
  turn('settlePendingOrders', 'paid');
  await eventually(() => expect(toasts()).toContain('LeftPaymentSucceeded'), 30_000);
  // `takeWayOut` stays with a journey begun after the given `paidAt`, unless that journey names
  // the paid one as its way out.
  expect(followed()).toBe(latest);
});

// The text is both the end of the title and the switch in the body, so both places have to change
// together.
test.each(['have left that payment', 'wait for that payment'])(
  'whose payment for another way goes through after they have boarded their train all the same stays on that, also if they %s',
  async they => {
    const before = await seekWayOut();
    const chips = (await rider.shown()).filter(id => id.startsWith('journey-option-chip-'));
    await pressAll(chips[1] ?? '', 'journey-info-pay-button', 'payment_page_pay', 'stand-in-pending');
    if (they === 'have left that payment') {
      await pressAll('payment-processing-back', 'payment-cancel-yes');
      act(() => navigate('liveTab_homeScreen', {}));
    }
    const isAboard = () => selectLiveJourney(store.getState(), before).progress['1-1']?.boardedAt;
    // Moves the trip on until the first ride is boarded, in four steps at most, so that a story
    // that never gets there fails below and doesn't loop forever.
    for (let step = 0; step < 4 && !isAboard(); step++) {
      await act(async () => void turn('travelNextStep'));
      await pass(10_000);
    }
    expect(isAboard()).toBeTruthy();
    // Settled only now, so that the payment goes through after boarding. That order is what keeps
    // the rider on the first journey.
    turn('settlePendingOrders', 'paid');
    // How the rider hears of it depends on where they are: by a toast once they have left the
    // payment, or by being led to the ticket if they waited. Either will do.
    const isTold = () =>
      toasts().includes('LeftPaymentSucceeded') || route()?.name === 'ticketsTab_homeScreen';
    await eventually(() => expect(isTold()).toBe(true), 30_000);
    expect(followed()).toBe(before);
  },
);
