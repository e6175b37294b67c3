/*
 * Walks one mounted code sheet through four attempts in order: too short, refused, offline and
 * accepted. Each step builds on the state the last one left, so their order matters.
 */
import { getStringItem } from '@/app/storage/storage';
import { backend, noNetwork } from '@/testing/backend';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { ReferralModalFlow } from './ReferralModal';

const APPLY = 'POST /person/applyReferral';
const UNKNOWN = /This code isn’t valid/;

test('a code is sent once it can be one, and a lost connection isn’t called a wrong code', async () => {
  await signedInRider();
  const setReferralApplied = jest.fn();
  renderInApp(<ReferralModalFlow utmReferralCode="SHORT" setReferralApplied={setReferralApplied} />);
  // Waits a second after the press so that the answer has been handled before anything is checked.
  const apply = async () => {
    await rider.press('referral_modal_apply_referral');
    await pass(1000);
  };
  await apply();
  // SHORT has five characters, one below the minimum, so the error appears without a request.
  expect([await rider.sees(UNKNOWN), backend.calls(APPLY).length]).toEqual([true, 0]);

  // Six characters pass the length check, so this error comes from the refused request.
  await rider.type('referral-code-input', 'NOCODE');
  await apply();
  expect([await rider.sees(UNKNOWN), setReferralApplied.mock.calls.length]).toEqual([true, 0]);

  backend.answer(APPLY, noNetwork);
  await apply();
  expect([await rider.sees(UNKNOWN), await rider.sees(/No connection/)]).toEqual([false, true]);

  // Replaces the offline answer, so that the next request succeeds.
  backend.answer(APPLY);
  await rider.type('referral-code-input', 'FRIEND1');
  await apply();
  expect([setReferralApplied.mock.calls, getStringItem('REFERRAL_STATUS')]).toEqual([[[true]], '200']);
});
