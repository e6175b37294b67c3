/*
 * Connects the pure reducer of the verification to storage, navigation and timers. The reducer
 * state is the source: effects copy its start time to the device, carry out its exit and poll
 * while it is waiting. A resent mail changes the start time, which tears down the old timer and
 * begins a new round of polls.
 */
import { useEffect, useReducer } from 'react';
import { quietly } from '@/app/async/quietly';
import { refreshProfile } from '@/app/rider/refresh-profile';
import { goBack, navigate } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { deleteItem, getNumberItem, setNumberItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { selectAppConfig } from '@/config/selectors';
import { FIRST_POLL_MS, firstStep, pollDelayMs, step } from './verification-step';

const START_TIME = 'BUSINESS_EMAIL_VERIFICATION_START_TIME';

/**
 * Runs the steps of the verification: keeps its start on the device, polls the
 * profile, and leaves the screen.
 */
export function useVerification(isVerified: boolean) {
  const limitMs = useAppSelector(
    state => selectAppConfig(state).flowConfig.businessProfileConfig.maxPollTimeout,
  );
  const [{ stage, startTime, exit }, send] = useReducer(step, undefined, () =>
    firstStep(isVerified, getNumberItem(START_TIME)),
  );

  // Also runs on mounting, when it writes back what was just read. Any step that drops the start
  // time thereby removes the stored one.
  useEffect(() => {
    if (startTime === undefined) deleteItem(START_TIME);
    else setNumberItem(START_TIME, startTime);
  }, [startTime]);

  // An exit is held until this screen is in front, so it can't navigate while another one covers
  // it.
  const exitInFront = useIsInFront() && exit;
  useEffect(() => {
    if (exitInFront === 'back') goBack();
    if (exitInFront === 'home') navigate('homeTab_homeScreen');
  }, [exitInFront]);

  useEffect(() => {
    if (stage !== 'EMAIL_VERIFICATION' || startTime === undefined) return;
    // Clearing the timer can't stop a request already under way; this flag makes a late answer of
    // an ended wait go unused.
    let isWaiting = true;
    const checkTime = () => send({ type: 'timePassed', now: serverNow(), limitMs });
    // The profile is asked before the clock: a link that was opened in the last seconds still counts.
    const poll = async () => {
      const profile = await quietly('Failed to fetch profile for verification status:', refreshProfile);
      if (!isWaiting) return;
      if (profile?.businessProfileVerified) return send({ type: 'verified' });
      checkTime();
      // At 185 seconds the next poll comes 20 seconds later. If the clock check has just ended the
      // wait, the cleanup clears this timer.
      timer = setTimeout(poll, pollDelayMs(Math.max(0, Math.floor((serverNow() - startTime) / 1000))));
    };
    let timer = setTimeout(poll, FIRST_POLL_MS);
    // A stored wait that has already run out times out at once, not after the first poll.
    checkTime();
    return () => {
      isWaiting = false;
      clearTimeout(timer);
    };
  }, [stage, startTime, limitMs]);

  return { stage, startTime, send };
}
