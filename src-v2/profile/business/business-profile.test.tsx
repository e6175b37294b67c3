/*
 * Checks the verification at two levels. The first tests call the pure functions for the poll
 * pause and the back button; the rest drive the rendered screen against a fake backend, with time
 * moved on by pass. Each screen test starts with a signed-in rider and a fresh render, and leaving
 * is observed through the mocked navigate module.
 */
import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { goBack } from '@/app/routes/navigate';
import { getNumberItem } from '@/app/storage/storage';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider, turn } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { BusinessProfileUI } from './BusinessProfileUI';
import { pollDelayMs, step, type Verification } from './verification-step';

jest.mock('@/app/routes/navigate');

const SEND = 'POST /auth/business-email/send-verification';
/**
 * Reads the start time from device storage, as a reopened screen would.
 */
const startTime = () => getNumberItem('BUSINESS_EMAIL_VERIFICATION_START_TIME');

async function submit(address: string) {
  await rider.type('business-email', address);
  await rider.press('business-verify');
  await pass(2000);
}

/**
 * Unmounting drops the reducer state, so the new screen has just the stored start time and the
 * profile to begin from.
 */
async function reopen() {
  await cleanupAsync();
  renderInApp(<BusinessProfileUI />);
}

test('the polls get rarer after three minutes', () => {
  // At 2 seconds the pause is the 3 left until the fifth. At 179 no full minute has passed since
  // 120, so it stays 5; at 185 one has, giving 5 + 15 = 20, and at 245 two, giving 35.
  expect([2, 5, 119, 179, 185, 245].map(pollDelayMs)).toEqual([3000, 5000, 5000, 5000, 20_000, 35_000]);
});

test.each<[Verification, boolean, Verification]>([
  [{ stage: 'EMAIL_ENTRY', startTime: 1 }, false, { stage: 'EMAIL_VERIFICATION', startTime: 1 }],
  [{ stage: 'EMAIL_ENTRY' }, true, { stage: 'BUSINESS_PROFILE_OVERVIEW' }],
  [
    { stage: 'EMAIL_VERIFICATION', startTime: 1 },
    false,
    { stage: 'EMAIL_VERIFICATION', startTime: 1, exit: 'back' },
  ],
  [{ stage: 'VERIFICATION_TIMEOUT', startTime: 1 }, false, { stage: 'VERIFICATION_TIMEOUT', exit: 'back' }],
  [{ stage: 'VERIFICATION_SUCCESS' }, true, { stage: 'VERIFICATION_SUCCESS', exit: 'home' }],
])('back from %j', (state, isVerified, next) => {
  expect(step(state, { type: 'back', isVerified })).toEqual(next);
});

describe('the screen', () => {
  beforeEach(async () => {
    await signedInRider();
    renderInApp(<BusinessProfileUI />);
  });
  afterEach(cleanupAsync);

  test('refuses a personal address, and keeps what was typed when the mail is not sent', async () => {
    await submit('asha@GMAIL.com');
    // The address is refused on the device, so not even the profile is saved.
    expect(backend.sent('POST /profile')).toEqual([]);

    backend.answer(SEND, noNetwork);
    await submit(' asha@works.example ');
    await pass(20_000);
    // The address goes out trimmed, while the field checked below keeps its spaces.
    expect(backend.bodies('POST /profile')).toEqual([{ businessEmail: 'asha@works.example' }]);
    expect(toasts()).toHaveLength(2);
    expect(screen.getByTestId('business-email').props.value).toBe(' asha@works.example ');
    // The start time is set after the mail has been sent, so a failed send leaves no wait behind.
    expect(startTime()).toBeUndefined();
  });

  test('times out while closed, sends the mail again, is verified by the link and deleted', async () => {
    await submit('asha@works.example');
    await cleanupAsync();
    turn('expireMailLink');
    // The stored start puts the screen back into the wait, and the clock check on mounting turns
    // that into a timeout.
    await reopen();
    await rider.press('business-send-again');
    expect(await rider.sees('business-waiting', 2000)).toBe(true);
    turn('openMailLink');
    // Seven seconds leave room for the first poll, which comes five seconds after the mail was
    // sent.
    expect(await rider.sees('business-verified', 7000)).toBe(true);
    expect(startTime()).toBeUndefined();

    await reopen();
    await rider.press('business-change-email');
    await submit('ASHA@works.example');
    // The same address in other capitals is refused, so the count stays at the first mail and the
    // one sent again.
    expect(backend.sent(SEND)).toHaveLength(2);

    await rider.press('business-delete');
    await rider.press('delete-account-button');
    await pass(2000);
    expect(backend.bodies('POST /profile').at(-1)).toEqual({ businessEmail: '' });
    expect(goBack).toHaveBeenCalledTimes(1);
  });

  test('resends only after thirty seconds', async () => {
    await submit('asha@works.example');
    // The first press finds the button still disabled; just the one after thirty seconds sends a
    // second mail.
    for (const wait of [0, 30_000]) {
      await pass(wait);
      await rider.press('business-resend');
    }
    await pass(1000);
    expect(backend.sent(SEND)).toHaveLength(2);
  });

  test.each([
    ['1234', 'business-verified'],
    ['0000', 'business-waiting'],
    ['0001', 'business-failed'],
  ])('the code %s leads to %s', async (code, stage) => {
    await submit('asha@works.example');
    // A complete code is submitted by typing alone, with no button. An error keeps the rider
    // waiting, whereas a refused code ends the wait.
    await rider.type('otp-input', code);
    await pass(2000);
    expect(await rider.sees(stage)).toBe(true);
  });
});
