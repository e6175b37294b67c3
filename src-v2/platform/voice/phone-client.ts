/*
 * Adapts Twilio's React Native SDK to the `VoiceClient` interface. One `Voice` object serves the
 * whole client, and the calls and invites it yields are wrapped so that SDK events come out as the
 * app's own states and outcomes. An accepted invite settles with a wrapped call.
 */
import { Call, CallInvite as NativeInvite, Voice } from '@twilio/voice-react-native-sdk';
import type { CallInvite, VoiceCall, VoiceClient } from './voice-types';

const callOf = (call: Call): VoiceCall => ({
  getCallState: () => call.getState() ?? 'connecting',
  onChange(tell) {
    call.on(Call.Event.Ringing, () => tell('ringing'));
    call.on(Call.Event.Connected, () => tell('connected'));
    call.on(Call.Event.Reconnecting, error => tell('reconnecting', error));
    call.on(Call.Event.Reconnected, () => tell('connected'));
    call.on(Call.Event.Disconnected, error => tell('disconnected', error));
    // A call that never got through ends in the same state as one that dropped; the error tells
    // why.
    call.on(Call.Event.ConnectFailure, error => tell('disconnected', error));
  },
  mute: isMuted => call.mute(isMuted),
  hold: isOnHold => call.hold(isOnHold),
  sendDigits: digits => call.sendDigits(digits),
  disconnect: () => call.disconnect(),
});

const inviteOf = (invite: NativeInvite): CallInvite => ({
  sid: invite.getCallSid(),
  onSettled(tell) {
    invite.on(NativeInvite.Event.Accepted, call => tell(callOf(call)));
    invite.on(NativeInvite.Event.Rejected, () => tell('refused'));
    invite.on(NativeInvite.Event.Cancelled, () => tell('missed'));
  },
  accept: () => invite.accept({}),
  reject: () => invite.reject(),
});

/**
 * A map keeps insertion order, so the last value is the one added latest. An empty map gives
 * `undefined`.
 */
const newest = <T>(all: ReadonlyMap<string, T>) => [...all.values()].at(-1);

export function createPhoneClient(): VoiceClient {
  const client = new Voice();
  return {
    listen({ onCallInvite, onError }) {
      client.on(Voice.Event.CallInvite, (invite: NativeInvite) => onCallInvite(inviteOf(invite)));
      client.on(Voice.Event.Error, onError);
    },
    async current() {
      // A ringing invite wins over a running call, which is looked up only when no invite is
      // there.
      const invite = newest(await client.getCallInvites());
      if (invite) return { invite: inviteOf(invite) };
      const call = newest(await client.getCalls());
      return { call: call && callOf(call) };
    },
    async register(token, callerName) {
      await client.register(token);
      await client.setIncomingCallContactHandleTemplate(callerName);
    },
    unregister: token => client.unregister(token),
    async connect(token, params, contactHandle, signal) {
      const call = await client.connect(token, { params, contactHandle });
      // The SDK call isn't given the signal, so an abort while connecting is noticed only here,
      // and the new call is hung up before it is returned.
      if (signal.aborted) await call.disconnect();
      return callOf(call);
    },
    async selectAudioDevice(type) {
      const { audioDevices, selectedDevice } = await client.getAudioDevices();
      const device = audioDevices.find(each => each.type === type);
      // Selecting is skipped when the device is already in use, but the answer is true either way.
      // False means that no device of this type was listed.
      if (device && device.uuid !== selectedDevice?.uuid) await device.select();
      return device !== undefined;
    },
  };
}
