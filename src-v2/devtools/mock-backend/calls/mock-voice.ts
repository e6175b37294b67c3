/*
 * Plays the calling service and the driver at the other end, with timers in place of a network
 * line. Calls in either direction are made by `startCall`, which keeps the state in `line` for
 * others to read. A call from the driver needs a registration and reaches the app through the one
 * `listener`, while a call to the driver follows the outcome chosen on the panel. `endCall` holds
 * what hanging up means at the moment.
 */
import { newId } from '@/platform/ids/new-id';
import type { CallInvite, CallState, VoiceCall, VoiceClient } from '@/platform/voice/voice-types';
import { mockClock } from '../mock-clock';
import { passNetwork } from '../network/network-switch';
import { mockChoice } from '../panel-controls';

const RINGS_AFTER_MS = 600;
const ANSWERS_AFTER_MS = 3000;
const GIVES_UP_AFTER_MS = 30_000;

export const driverOnThePhone = mockChoice('driverOnThePhone', 'A call to the driver', {
  answered: 'Is answered',
  unanswered: 'Rings and rings',
  broken: 'Breaks off',
});

interface Line {
  /** The token and the caller's name of each registration that stands. */
  registrations: Record<string, string>;
  call?: { state: CallState; isMuted: boolean; isOnHold: boolean };
  audioDevice: string;
}

/** What the calling service knows. Like a real line, it ends with the page. */
export const line: Line = { registrations: {}, audioDevice: 'earpiece' };

/**
 * There is one listener at a time, and a later `listen` replaces it.
 */
let listener: Parameters<VoiceClient['listen']>[0] | undefined;
/**
 * Ends an invitation as missed while it rings, and disconnects once a call has started.
 */
let endCall: (() => void) | undefined;

function startCall(first: CallState) {
  const status = { state: first, isMuted: false, isOnHold: false };
  let tell: Parameters<VoiceCall['onChange']>[0] | undefined;
  const become = (state: CallState, error?: Error) => {
    // Disconnected is final. Timers that are still running when somebody hangs up would otherwise
    // make a finished call ring or connect.
    if (status.state === 'disconnected') return;
    status.state = state;
    tell?.(state, error);
  };
  const call: VoiceCall = {
    getCallState: () => status.state,
    onChange(given) {
      tell = given;
    },
    mute: async isMuted => Object.assign(status, { isMuted }),
    hold: async isOnHold => Object.assign(status, { isOnHold }),
    sendDigits: async () => undefined,
    disconnect: async () => become('disconnected'),
  };
  // The same object, not a copy, so `line.call` follows each later change of state, mute and hold.
  line.call = status;
  endCall = call.disconnect;
  return { call, become };
}

/** Rings the device, if it is registered. Says whether it was. */
export function driverCalls(): boolean {
  if (Object.keys(line.registrations).length === 0) return false;
  let settle: Parameters<CallInvite['onSettled']>[0] | undefined;
  // `after` returns the function that cancels it. `endWith` calls that first, so an invitation
  // that has been answered or refused isn't reported as missed after 30 seconds.
  const stopWaiting = mockClock.after(GIVES_UP_AFTER_MS, () => settle?.('missed'));
  const endWith = (outcome: VoiceCall | 'refused' | 'missed') => {
    stopWaiting();
    settle?.(outcome);
  };
  endCall = () => endWith('missed');
  listener?.onCallInvite({
    sid: newId(),
    onSettled(given) {
      settle = given;
    },
    // `startCall` runs before `endWith`, so by the time the app receives the call, `endCall`
    // already disconnects it instead of ending the invitation.
    accept: async () => endWith(startCall('connected').call),
    reject: async () => endWith('refused'),
  });
  return true;
}

export const driverHangsUp = () => void endCall?.();

export const mockVoiceClient: VoiceClient = {
  listen(given) {
    listener = given;
  },
  current: async () => ({}),
  async register(token, callerName) {
    await passNetwork();
    line.registrations[token] = callerName;
  },
  unregister: async token => delete line.registrations[token],
  async connect() {
    await passNetwork();
    const { call, become } = startCall('connecting');
    // Read once as the call starts. Changing the choice on the panel affects the next call, not
    // this one.
    const outcome = driverOnThePhone.get();
    mockClock.after(RINGS_AFTER_MS, () => become('ringing'));
    // For a driver who doesn't answer, neither line applies, and the call keeps ringing until
    // someone ends it.
    mockClock.after(ANSWERS_AFTER_MS, () => {
      if (outcome === 'answered') become('connected');
      if (outcome === 'broken') become('disconnected', new Error('Connection error'));
    });
    // Handed over while still connecting, so the app can set its `onChange` before the first ring
    // at 600 milliseconds.
    return call;
  },
  async selectAudioDevice(type) {
    line.audioDevice = type;
    return true;
  },
};
