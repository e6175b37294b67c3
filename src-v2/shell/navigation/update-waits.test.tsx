/*
 * Checks when a forced update may cover the app. The real updater is replaced by a spy, and the
 * tests call the callback that the app handed to it, after each change to rides, tickets or the
 * SOS. The forced update is switched on only after the app has rendered.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import type { TicketBookingDetails } from '@/api/entities/transit/ticket-bookings';
import { dispatch } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { booked, legBy, sampleJourney } from '@/devtools/journey-simulation/sample-legs';
import { keepTicket } from '@/events/tickets/kept-tickets';
import { appUpdate } from '@/platform/app-update/app-update';
import { activateSos } from '@/safety/sos/countdown';
import { sosActions } from '@/safety/sos/sos-slice';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually } from '@/testing/time';
import { addJourneyToMMKV, removeJourneyFromMMKV } from '@/transit/tickets/offline-tickets';

// Jest's usual five seconds are shorter than a single wait of 20_000 below.
jest.setTimeout(180_000);
afterEach(async () => {
  // The `pure` entry of the testing library does not unmount by itself. Unmounting comes first, so
  // the rendered app is gone when the flag is reset.
  await cleanupAsync();
  setRemoteValue('new_feature_flags_by_app', '');
});

const check = jest.spyOn(appUpdate, 'checkAndUpdateApp').mockResolvedValue();
/**
 * Calls the second argument of the latest check anew each time, so it answers for the state of
 * that moment. Before the first check it gives undefined.
 */
const mayCover = () => check.mock.lastCall?.[1]();

/**
 * The day of the visit is left out because the test sets it for each case.
 */
const eventTicket: Omit<TicketBookingDetails, 'visitDate'> = {
  amount: 40,
  amountWithCurrency: { amount: 40, currency: 'INR' },
  lat: 12.95,
  lon: 77.58,
  personId: 'p',
  refundDetails: [],
  services: [],
  status: 'Booked',
  ticketPlaceId: 'lalbagh',
  ticketPlaceName: 'Lalbagh',
  ticketShortId: 't',
};

/** As for a rider who was offline when the app started. */
async function forceUpdateLate() {
  const flags = JSON.stringify({ velkaRombu: { appUpdateMethod: 'force_update' } });
  await act(async () => void setRemoteValue('new_feature_flags_by_app', flags));
  // Waits until the app has passed the new method on; before that, `mayCover` could ask the
  // callback of an earlier check.
  await eventually(() => expect(check.mock.lastCall?.[0]).toBe('force_update'));
}

test('a forced update doesn’t cover a ride', async () => {
  await startStory('driver-on-the-way');
  turn('setDriving', false);
  await renderApp();
  await rider.sees(/Your driver is/, 20_000);
  await forceUpdateLate();
  expect(mayCover()).toBe(false);
});

test('a forced update waits while the rider may have to show a ticket, or raises an SOS', async () => {
  await startStory('home');
  await renderApp();
  await rider.sees('home_services', 20_000);
  await forceUpdateLate();
  // With nothing under way the update may cover the app, which makes this the baseline for the
  // cases below.
  expect(mayCover()).toBe(true);

  const leg = legBy('Metro', 0, { tickets: ['code'] }, { bookingStatus: booked('FRFSTicket ACTIVE') });
  const createdAt = new Date().toISOString();
  const journeyId = 'metro';
  addJourneyToMMKV({ ...sampleJourney, journeyId, createdAt, journeyStatus: 'CONFIRMED', legs: [leg] });
  expect(mayCover()).toBe(false);
  removeJourneyFromMMKV(journeyId);
  // Being free again shows that it was this journey that held the update up, and the next cases
  // start without it.
  expect(mayCover()).toBe(true);
  // The two tickets differ only in the day of the visit. The second case expects `true` although
  // the first ticket was kept just before.
  for (const [visitDate, isFree] of [
    ['2026-12-26', false],
    ['2026-12-28', true],
  ] as const) {
    keepTicket({ ...eventTicket, visitDate });
    expect(mayCover()).toBe(isFree);
  }

  await act(async () => activateSos('test', { isRideEnded: false, passenger: 'rider' }));
  // The ticket kept last did not hold the update up, so this `false` comes from the SOS.
  expect(mayCover()).toBe(false);
  dispatch(sosActions.sosEnded());
});
