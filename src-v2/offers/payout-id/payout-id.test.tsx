/*
 * Works the referral earnings sheet as a rider would and compares the requests that reach the mock
 * backend with the id in the store. Each test starts with a signed-in rider and a newly rendered
 * sheet. `pass` lets time go by, so that a check and the save it sets off can end before anything
 * is compared.
 */
import { act } from '@testing-library/react-native';
import { changeRider } from '@/app/rider/change-rider';
import { selectPayoutVpa } from '@/app/rider/user-selectors';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { callFaults } from '@/devtools/mock-backend/call-faults';
import { backend, refusal } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import { CollectReferralEarningFlow } from './CollectReferralEarning';
import { selectNeedsPayoutId } from './needs-payout-id';

/**
 * Method and path have to match those in the payout endpoints, since requests are looked up by
 * them.
 */
const VERIFY = 'GET /referral/verifyVpa';
const SAVE = 'POST /payoutVpa/upsert';
const [FIELD, VERIFY_BUTTON, COLLECT] = [
  'collect_referral_earning_upi_id',
  'collect_referral_earning_verify_upi',
  'collect_referral_earning_got_it',
];
/**
 * A function, so that each comparison reads the store as it is at that moment.
 */
const saved = () => selectPayoutVpa(store.getState());

beforeEach(async () => {
  await signedInRider();
  renderInApp(<CollectReferralEarningFlow />);
});

test('only an id that the backend calls valid is saved, once', async () => {
  await rider.type(FIELD, 'wrong@upi');
  await rider.press(VERIFY_BUTTON);
  await pass(1000);
  expect([backend.bodies(SAVE), saved()]).toEqual([[], undefined]);

  await rider.type(FIELD, 'Asha@upi');
  await rider.press(VERIFY_BUTTON);
  await pass(1000);
  await rider.press(COLLECT);
  await pass(1000);
  // One request is enough: verifying has already saved `asha@upi`, so collecting finds that id in
  // the store and sends nothing.
  expect([backend.bodies(SAVE), saved()]).toEqual([[{ vpa: 'asha@upi' }], 'asha@upi']);
  expect(backend.sent(VERIFY).map(({ query }) => query.vpa)).toEqual(['wrong@upi', 'Asha@upi']);
});

test('collecting tells that the id could not be saved, and another press tries again', async () => {
  // The first refusal meets the silent save after verifying, the second the first press on
  // collect, which shows the one toast. The success is left for the second press.
  backend.answer(SAVE, refusal(500), refusal(500), { result: 'Success' });
  await rider.type(FIELD, 'asha@upi');
  await rider.press(VERIFY_BUTTON);
  await pass(1000);
  await rider.press(COLLECT);
  await pass(1000);
  expect([saved(), toasts().length]).toEqual([undefined, 1]);
  await rider.press(COLLECT);
  await pass(1000);
  expect(saved()).toBe('asha@upi');
});

test('an id whose answer gets lost is saved, and nobody reads that it went wrong', async () => {
  callFaults.loseAnswerTo(SAVE);
  await rider.type(FIELD, 'asha@upi');
  await rider.press(VERIFY_BUTTON);
  await rider.press(COLLECT);
  await pass(5000);
  // The only toast says that the outcome is being checked; a failure message would make the list
  // longer.
  expect([saved(), toasts()]).toEqual(['asha@upi', ['CheckingWhetherItWentThrough']]);
});

test('the answer for an id that was changed meanwhile counts for nothing', async () => {
  const held = backend.hold(VERIFY);
  await rider.type(FIELD, 'asha@upi');
  await rider.press(VERIFY_BUTTON);
  await pass(100);
  // Typing drops the check that is still held, so its valid answer for `asha@upi` neither marks
  // the new text as verified nor starts a save.
  await rider.type(FIELD, 'ravi@upi');
  held[0]?.answer({ isValid: true, vpa: 'asha@upi' });
  await pass(1000);
  expect([backend.bodies(SAVE), saved()]).toEqual([[], undefined]);
});

test('only an edition that pays in rupees asks for an id, and only until it has one', async () => {
  const needed = () => selectNeedsPayoutId(store.getState());
  expect(needed()).toBe(true);
  act(() => void dispatch(sessionActions.setAppName('corvane')));
  expect(needed()).toBe(false);
  // The edition has to change back first. Under `corvane` the selector gives false with or without
  // an id, and the last line would prove nothing.
  act(() => void dispatch(sessionActions.setAppName('velkaRombu')));
  act(() => changeRider.setPayoutVpa('asha@upi'));
  expect(needed()).toBe(false);
});
