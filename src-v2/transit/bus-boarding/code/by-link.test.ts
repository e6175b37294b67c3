/*
 * Starts the whole app and follows a link with a bus's code to the screen where it ends. A premium
 * bus opens the picker of its stops, while one on a scheduled trip leaves the rider at home with a
 * toast.
 */
import { cleanupAsync } from '@testing-library/react-native';
import { act } from 'react';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { busCodes } from '@/devtools/mock-backend/bus-boarding/bus-codes';
import { freshApp, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';

afterEach(async () => {
  // A check of the rides that is cut off here would tell the next test that it failed.
  await pass(1000);
  await cleanupAsync();
});

test.each([
  ['premium', 'premiumBusSourceDestPicker', []],
  ['scheduled', 'homeTab_homeScreen', ['BusOnScheduledTrip']],
] as const)(
  'a link with the code of a %s bus leads to where that can be boarded, or says why not',
  async (kind, screen, said) => {
    freshApp();
    await renderApp();
    await settled(Promise.resolve(turn('openStory', 'transit')));
    await act(async () => navigate('homeTab_homeScreen'));
    await act(async () => navigate('busOTPViaTicketBookingFlow', { otp: busCodes[kind].code }));
    // Screen and toasts are compared together, so the right screen with an unexpected toast fails
    // too.
    await eventually(
      () => expect([navigationRef.getCurrentRoute()?.name, toasts()]).toEqual([screen, said]),
      15_000,
    );
  },
);
