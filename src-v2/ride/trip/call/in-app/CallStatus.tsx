/*
 * Turns the state of a call into one line of text: a translated status while the call rings, is
 * being set up, is on hold, reconnects or is over, and a ticking duration otherwise. The undefined
 * that statusOf returns for a connected call not on hold is what makes CallStatus render Duration
 * instead.
 */
import { useEachSecond } from '@/app/time/use-each-second';
import { Text } from '@/design/text/Text';
import type { TextKey } from '@/i18n/english';
import { callTexts } from '../call-texts';
import type { VoiceCallState } from './call-slice';

/** "01:05", and "01:02:05" from an hour on. */
export function formatCallDuration(seconds: number) {
  // 3725 seconds gives [1, 2, 5] and so "01:02:05"; 65 gives [0, 1, 5], whose leading hour is then
  // cut off.
  const parts = [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60];
  return parts
    .slice(seconds < 3600 ? 1 : 0)
    .map(part => String(part).padStart(2, '0'))
    .join(':');
}

function statusOf({ callState, hasIncomingCall, hasFailed, isOnHold }: VoiceCallState): TextKey | undefined {
  // Comes first because a ringing invite leaves callState at 'idle', which would otherwise fall
  // through to CallConnecting.
  if (hasIncomingCall) return callTexts.IncomingCall;
  if (callState === 'connected') return isOnHold ? callTexts.CallOnHold : undefined;
  if (callState === 'disconnected') return hasFailed ? callTexts.CallFailed : callTexts.CallEnded;
  if (callState === 'reconnecting') return callTexts.CallReconnecting;
  return callState === 'ringing' ? callTexts.CallRinging : callTexts.CallConnecting;
}

const look = { testID: 'call-status', type: 'subhead-2', tone: 'onInverse' } as const;

function Duration({ since }: { since: number }) {
  // Worked out from the clock at each tick, so late ticks add no error. A clock set back behind
  // the start shows 00:00.
  const callDuration = useEachSecond(() => Math.max(0, Math.floor((Date.now() - since) / 1000)));
  return (
    <Text
      {...look}
      textWithoutTranslation={formatCallDuration(callDuration)}
      style={{ fontVariant: ['tabular-nums'] }}
    />
  );
}

/** What the call is doing; while it runs, for how long. */
export function CallStatus({ call }: { call: VoiceCallState }) {
  const status = statusOf(call);
  return status ? (
    <Text {...look} textKey={status} aria-live="polite" />
  ) : (
    <Duration since={call.connectedAt ?? 0} />
  );
}
