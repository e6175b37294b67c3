import { quietly } from '@/app/async/quietly';
import { watchPress } from '@/app/async/watch-press';
import { driverContactApi } from '@/app/endpoints/driver-contact';
import { answerOf } from '@/app/http/answer-of';
import { logger } from '@/app/log/logger';
import { onAction } from '@/app/store/device-writes';
import { dispatch, purge } from '@/app/store/store';
import type { TextKey } from '@/i18n/english';
import { callTexts } from '../call-texts';
import { ensureMicrophonePermission } from './microphone-permission';
import { twilioVoiceService } from './voice-service';

const REGISTER_AGAIN_MS = 30_000;

/** A token is for one ride, and is fetched afresh each time. */
const fetchToken = (bapRideId: string) =>
  quietly('[useTwilioCall] Failed to fetch token:', () =>
    answerOf(
      dispatch(
        driverContactApi.endpoints.callTwillioAccessTokenGet.initiate({ bapRideId }, { forceRefetch: true }),
      ),
    ),
  );

/** Rings the driver of a ride. The answer is why that failed, or nothing. */
export async function callDriver(
  bapRideId: string,
  isStillWanted = () => true,
): Promise<TextKey | undefined> {
  const isStillMeant = watchPress();
  const token = await fetchToken(bapRideId);
  if (!token || !isStillMeant()) return callTexts.FailedToFetchAccessToken;
  if (!isStillWanted()) return undefined;
  try {
    const params = { bapRideId, user: 'CUSTOMER', deviceType: 'ANDROID', CallerName: 'Driver' };
    await twilioVoiceService.makeCall(token, params);
  } catch (error) {
    logger.error('[useTwilioCall] Failed to make call:', error);
    return callTexts.CallFailed;
  }
}

/** Without the microphone the driver would talk to silence, so the call is refused. */
export const acceptCall = async () =>
  (await ensureMicrophonePermission()) ? twilioVoiceService.acceptCall() : twilioVoiceService.rejectCall();

/** Registering and unregistering take turns, or the last ride's end could undo the next ride's start. */
let turns: Promise<unknown> = Promise.resolve();
function inTurn(failureText: string, step: () => Promise<unknown>) {
  const turn = turns.then(() => quietly(failureText, () => step().then(() => true)));
  turns = turn;
  return turn;
}

let endRegistration: (() => void) | undefined;

/**
 * Lets the driver of a ride ring this device, until the answer is called, the next ride registers, or logout.
 */
export function registerForCalls(bapRideId: string, driverName = 'Driver'): () => void {
  endRegistration?.();
  let isOver = false;
  let retry: ReturnType<typeof setTimeout> | undefined;
  /** The token is kept for unregistering, since the backend gives none after a logout. */
  let registeredWith: string | undefined;

  async function register() {
    const token = await fetchToken(bapRideId);
    const isDone =
      token &&
      (await inTurn('[useTwilioCall] Failed to register:', async () => {
        if (isOver) return;
        registeredWith = token;
        await twilioVoiceService.register(token, driverName);
      }));
    if (!isDone && !isOver) retry = setTimeout(register, REGISTER_AGAIN_MS);
  }

  function end() {
    if (isOver) return;
    isOver = true;
    clearTimeout(retry);
    // A call that runs goes on until somebody hangs up, also past the ride's end.
    void twilioVoiceService.rejectCall();
    void inTurn('[TwilioVoice] Unregistration failed:', async () => {
      if (registeredWith) await (await twilioVoiceService.client()).unregister(registeredWith);
    });
  }

  // The app may have been opened by a call: its screen mustn't wait for the token.
  void quietly('[TwilioVoice] Failed to start:', twilioVoiceService.client);
  void register();
  endRegistration = end;
  return end;
}

onAction(purge, () => {
  void twilioVoiceService.hangup();
  endRegistration?.();
});
