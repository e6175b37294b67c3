import { deadline } from '@/app/async/deadline';
import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { isFrontHeld } from '@/app/routes/hold-front';
import { store } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { tellUntilSeen } from '@/design/toast/tell-until-seen';
import { voice } from '@/platform/voice/voice';
import type { CallInvite, CallState, VoiceCall, VoiceClient } from '@/platform/voice/voice-types';
import { leadRider } from '../../../lead-rider';
import { callTexts } from '../call-texts';
import { changeCall, resetCall, selectVoiceCall } from './call-slice';

/** "Call ended" stays long enough to be read. */
const ENDED_SHOWN_MS = 1500;

/** The calling service answers within this time, or can't be reached. */
const SERVICE_LIMIT_MS = 12_000;

let starting: Promise<VoiceClient> | undefined;
let currentCall: VoiceCall | undefined;
let pendingCallInvite: CallInvite | undefined;
let lastProcessedCallSid: string | undefined;
let endedTimer: ReturnType<typeof setTimeout> | undefined;

const callNow = () => selectVoiceCall(store.getState());

function onDisconnected(error?: unknown) {
  const { isSpeakerOn } = callNow();
  currentCall = undefined;
  if (error) logger.error('[TwilioVoice] The call failed:', error);
  if (isSpeakerOn)
    void starting?.then(client => client.selectAudioDevice?.('earpiece')).catch(() => undefined);
  changeCall({ callState: 'disconnected', hasFailed: !!error });
  endedTimer = setTimeout(resetCall, ENDED_SHOWN_MS);
}

function setupCallEventListeners(call: VoiceCall, start: { rideId?: string; isMinimised?: boolean } = {}) {
  currentCall = call;
  pendingCallInvite = undefined;
  clearTimeout(endedTimer);
  resetCall(start);
  const take = (callState: CallState, error?: unknown) => {
    if (currentCall !== call) return;
    if (callState === 'disconnected') return onDisconnected(error);
    const connectedAt = callNow().connectedAt ?? (callState === 'connected' ? Date.now() : undefined);
    changeCall({ callState, connectedAt });
  };
  call.onChange(take);
  take(call.getCallState());
}

/** No phone lists a call in the app, and whoever has missed it may be waited for at another gate. */
const tellMissedCall = () =>
  tellUntilSeen({
    about: 'missed call',
    message: callTexts.MissedCall,
    // The toast lies on the button that calls back.
    options: { tone: 'info', durationMs: 4000, isTrue: state => selectRidesUnderWay(state).length > 0 },
  });

function handleCallInvite(invite: CallInvite) {
  if (invite.sid && invite.sid === lastProcessedCallSid) return;
  lastProcessedCallSid = invite.sid;
  if (currentCall) {
    void quietly('[TwilioVoice] Failed to reject call:', invite.reject);
    return;
  }
  pendingCallInvite = invite;
  clearTimeout(endedTimer);
  // The call rings as a mark until it may come to the front: its screen would cover the buttons of an SOS.
  resetCall({ hasIncomingCall: true, isMinimised: true });
  leadRider('driverCalls', {
    to: () => changeCall({ isMinimised: false }),
    isWanted: ({ voiceCall }) => voiceCall.hasIncomingCall && voiceCall.isMinimised,
  });
  // Also when it is taken or refused in the phone's own notice.
  invite.onSettled(outcome => {
    if (pendingCallInvite !== invite) return;
    pendingCallInvite = undefined;
    if (typeof outcome === 'object')
      return setupCallEventListeners(outcome, { isMinimised: callNow().isMinimised });
    resetCall();
    if (outcome === 'missed') tellMissedCall();
  });
}

async function replayNativeState(client: VoiceClient) {
  const { invite, call } = await client.current().catch(() => ({ invite: undefined, call: undefined }));
  if (invite) handleCallInvite(invite);
  else if (call) setupCallEventListeners(call, { isMinimised: isFrontHeld() });
}

const setupVoiceEventListeners = (client: VoiceClient) =>
  client.listen({
    onCallInvite: handleCallInvite,
    onError: error => logger.error('[TWILIO]', 'SERVICE:ERROR', error),
  });

async function start() {
  if (!voice.isAvailable()) throw new Error('Twilio Voice is not available in this app');
  const client = await voice.createClient();
  setupVoiceEventListeners(client);
  await replayNativeState(client);
  return client;
}

/** Loads the calling library and listens to it, once. A load that failed is tried again the next time. */
function client() {
  starting ??= start().catch(error => {
    starting = undefined;
    throw error;
  });
  return starting;
}

/** Changes the running call, and shows the change once it has happened. */
const adjust = (
  field: 'isMuted' | 'isOnHold' | 'isSpeakerOn',
  apply: (call: VoiceCall, isOn: boolean) => Promise<boolean>,
) =>
  quietly(`[TwilioVoice] Failed to change ${field}:`, async () => {
    const call = currentCall;
    const isOn = !callNow()[field];
    if (call && (await apply(call, isOn)) && currentCall === call) changeCall({ [field]: isOn });
  });

/**
 * The one listener of the voice facility. It alone writes a call's course into the
 * store; screens only read that.
 */
export const twilioVoiceService = {
  client,

  /** Lets calls ring here. */
  async register(token: string, callerName: string) {
    const started = await client();
    await deadline(SERVICE_LIMIT_MS, signal => started.register(token, callerName, signal));
  },
  async makeCall(token: string, params: Record<string, string> & { bapRideId: string; CallerName: string }) {
    const started = await client();
    if (currentCall || pendingCallInvite) throw new Error('A call is already active');
    const call = await deadline(SERVICE_LIMIT_MS, signal =>
      started.connect(token, params, params.CallerName, signal),
    );
    setupCallEventListeners(call, { rideId: params.bapRideId });
  },
  async acceptCall() {
    try {
      await pendingCallInvite?.accept();
    } catch (error) {
      logger.error('[TwilioVoice] Failed to accept call:', error);
      await twilioVoiceService.rejectCall();
    }
  },
  async rejectCall() {
    const invite = pendingCallInvite;
    if (!invite) return;
    pendingCallInvite = undefined;
    resetCall();
    await quietly('[TwilioVoice] Failed to reject call:', invite.reject);
  },
  async hangup() {
    const call = currentCall;
    if (!call) return;
    onDisconnected();
    await quietly('[TwilioVoice] Failed to hang up:', call.disconnect);
  },

  toggleMute: () => adjust('isMuted', (call, isOn) => call.mute(isOn).then(() => true)),
  toggleHold: () => adjust('isOnHold', async (call, isOn) => !!call.hold && call.hold(isOn).then(() => true)),
  toggleSpeaker: () =>
    adjust(
      'isSpeakerOn',
      async (_, isOn) => !!(await (await client()).selectAudioDevice?.(isOn ? 'speaker' : 'earpiece')),
    ),
  /** For menus that are steered by tones. The call screen has no number keys. */
  sendDigits: (digits: string) =>
    quietly('[TwilioVoice] Failed to send digits:', () => currentCall?.sendDigits(digits)),
};
