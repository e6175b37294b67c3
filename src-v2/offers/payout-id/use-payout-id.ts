import { useRef, useState } from 'react';
import { latestOnly } from '@/app/async/latest-only';
import { isUnanswered } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import { changeRider } from '@/app/rider/change-rider';
import { selectPayoutVpa } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch, store } from '@/app/store/store';
import { tellFailure } from '@/design/toast/tell-failure';
import type { TextKey } from '@/i18n/english';
import { orFind } from '@/payments/lost-answers/until-answered';
import { payoutApi } from './payout-endpoints';

export type PayoutIdState = 'typed' | 'verifying' | 'verified' | 'failed';

/** Gives a valid id as the backend writes it, and nothing for one that can't be paid to. */
export type VerifyVpa = (vpa: string) => Promise<string | undefined>;

const savedVpa = () => selectPayoutVpa(store.getState());

/** Gives what to tell the rider if that didn't work. */
async function saveVpa(vpa: string): Promise<TextKey | undefined> {
  if (vpa === savedVpa()) return undefined;
  try {
    await orFind(() =>
      dispatch(payoutApi.endpoints.payoutVpaUpsertPost.initiate({ body: { vpa } })).unwrap(),
    );
  } catch (error) {
    logger.warn('[Payout] The UPI id was not saved:', error);
    return isUnanswered(error) ? 'NotKnownWhetherItWentThrough' : 'SomethingWentWrongPleaseTryAgain';
  }
  changeRider.setPayoutVpa(vpa);
  return undefined;
}

/**
 * The UPI id that the rider types, from the first letter until it is saved. Only an id that the backend calls
 * valid can be saved, and an answer for a text that has changed since counts for nothing.
 */
export function usePayoutId(verifyVpa: VerifyVpa) {
  const [check] = useState(() =>
    latestOnly(async (vpa?: string) => vpa !== undefined && { valid: await verifyVpa(vpa) }),
  );
  const [upiId, setUpiId] = useState('');
  const [progress, setProgress] = useState<PayoutIdState>('typed');
  const [isSaving, setIsSaving] = useState(false);
  const verified = useRef<string>(undefined);
  const saving = useRef<{ vpa: string; done: Promise<TextKey | undefined> }>(undefined);
  const isSaved = useAppSelector(selectPayoutVpa) === upiId && upiId !== '';
  const state: PayoutIdState = isSaved && progress === 'typed' ? 'verified' : progress;

  function onChangeUpiId(text: string) {
    // Drops the answer that is still on its way.
    void check();
    verified.current = undefined;
    setUpiId(text);
    setProgress('typed');
  }

  /** True when the id has turned out to be valid. */
  async function verify(): Promise<boolean> {
    if (!upiId || progress === 'verifying') return false;
    setProgress('verifying');
    verified.current = undefined;
    try {
      const answer = await check(upiId);
      if (!answer) return false;
      verified.current = answer.valid;
    } catch (error) {
      logger.warn('[Payout] The UPI id was not verified:', error);
    }
    setProgress(verified.current ? 'verified' : 'failed');
    return !!verified.current;
  }

  /**
   * Gives what to tell the rider if the id wasn't saved. Whoever asks while it is being
   * saved waits for the same answer.
   */
  function save(): Promise<TextKey | undefined> {
    const vpa = verified.current ?? (state === 'verified' ? upiId : undefined);
    if (!vpa) return Promise.resolve('SomethingWentWrongPleaseTryAgain');
    if (saving.current?.vpa === vpa) return saving.current.done;
    const earlier = saving.current?.done ?? Promise.resolve();
    const done = earlier.then(() => saveVpa(vpa));
    const mine = { vpa, done };
    saving.current = mine;
    setIsSaving(true);
    void done.then(() => {
      if (saving.current !== mine) return;
      saving.current = undefined;
      setIsSaving(false);
    });
    return done;
  }

  async function saveOrTell(): Promise<boolean> {
    const problem = await save();
    if (problem) tellFailure(problem);
    return !problem;
  }

  return { upiId, state, isSaving, onChangeUpiId, verify, save, saveOrTell };
}
