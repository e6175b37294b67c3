/*
 * Drives the rendered app against a fake backend to check what the rider sees when a ticket is
 * activated, with and without network faults. The shared start opens the bus ticket and types
 * L1413 without submitting it. All tests but the first go on from there with the activation
 * button.
 */
import { cleanupAsync, screen } from '@testing-library/react-native';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { networkInfo } from '@/platform/network/network-info';
import { backend, noNetwork } from '@/testing/backend';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { typeBusCode } from '@/testing/ways/boarding-way';
import type { Sign } from '@/testing/ways/way';
import { lookUpBus } from './look-up-bus';

// The limits within one test add up to 60 seconds for a toast, 30 of passing time and 20 for the
// notice, far above Jest's default of 5.
jest.setTimeout(180_000);

const BOARD = 'POST /multimodal/:journeyId/order/:legOrder/subleg/:subLegOrder/setOnboardedVehicleDetails';
const LIST = 'GET /rideBooking/listV2';

/**
 * Compares pairs, so that a failure names the missing sign instead of a bare false.
 */
const sees = async (sign: Sign, withinMs = 20_000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);
const screenInFront = () => navigationRef.getCurrentRoute()?.name;

beforeEach(async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'bus-ticket')));
  await rider.press('enter-bus-otp-to-activate');
  await typeBusCode(rider, 'L1413');
});
afterEach(cleanupAsync);

test('a ticket that was bought by the code of the bus only asks whether the rider is on it', async () => {
  // The shared start ends on the code screen, while this test needs the ticket itself, so the app
  // is rendered again.
  await cleanupAsync();
  await settled(lookUpBus('L1413'));
  await renderApp();
  await settled(Promise.resolve(turn('openStory', 'bus-ticket')));
  await settled(lookUpBus('L1413'));
  await sees(/^Are you on L1413\?$/);
  await rider.press('activate-on-bus');
  await sees('activated-ticket');
});

test('a ticket shows its code as soon as it is activated, also when no further call gets through', async () => {
  // Only the list fails: the journey in the boarding answer has to be enough to update the ticket.
  backend.answer(LIST, noNetwork);
  await rider.press('activate-ticket-button');
  await rider.press('ticket-activated-notice');
  await eventually(() => expect(screenInFront()).toBe('ticketsTab_homeScreen'));
  await pass(3000);
  await sees('activated-ticket');
  expect(await rider.sees('ticket-awaits-activation')).toBe(false);
});

test('one whose answer is lost is activated all the same', async () => {
  // The first call gets no answer, so `boardVehicle` reloads the journey and finds the ticket in
  // use.
  turn('failNext', BOARD, 'answerLost');
  await rider.press('activate-ticket-button');
  await sees('ticket-activated-notice');
});

test('a ticket that is activated just before the line drops isn’t said to have stayed locked, nor its code to be wrong', async () => {
  const look = () => screen.getByTestId('bus-code-advice').props.style;
  // An unchanged style shows that the advice doesn't mark the code as wrong.
  const before = look();
  // Here the outcome stays unknown, so `activateTicket` returns undefined instead of false.
  turn('failNext', BOARD, 'lineDrops');
  await rider.press('activate-ticket-button');
  await eventually(() => expect(toasts()).toEqual(['NotKnownWhetherItWentThrough']), 60_000);
  expect(look()).toEqual(before);
  await pass(30_000);
  await rider.press('activate-ticket-button');
  await sees('ticket-activated-notice');
});

test('without a connection, a ticket is said not to be activated', async () => {
  // Known to be offline, the failure counts as certain, unlike a lost answer.
  jest.spyOn(networkInfo, 'get').mockReturnValue({ isConnected: false });
  backend.answer('*', noNetwork);
  await rider.press('activate-ticket-button');
  await eventually(() => expect(toasts()).toEqual(['UnableToConnectCheckInternetTryAgain']), 60_000);
});

test('the notice doesn’t close what the rider has opened meanwhile', async () => {
  await rider.press('activate-ticket-button');
  await sees('ticket-activated-notice');
  navigate('ticketHistory');
  // Outlasts the notice's 2200 ms, after which a running timer would have closed the ticket
  // history.
  await pass(5000);
  expect(screenInFront()).toBe('ticketHistory');
});
