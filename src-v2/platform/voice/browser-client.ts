import type { Call, Device } from '@twilio/voice-sdk';
import type { CallInvite, CallState, VoiceCall, VoiceClient } from './voice-types';

// The package's module build throws when Metro loads it; its CommonJS build works.
const sdk: typeof import('@twilio/voice-sdk') = require('@twilio/voice-sdk');

const states: Partial<Record<string, CallState>> = {
  ringing: 'ringing',
  open: 'connected',
  reconnecting: 'reconnecting',
  closed: 'disconnected',
};

const callOf = (call: Call): VoiceCall => ({
  getCallState: () => states[call.status()] ?? 'connecting',
  onChange(tell) {
    call.on('ringing', () => tell('ringing'));
    call.on('accept', () => tell('connected'));
    call.on('reconnecting', error => tell('reconnecting', error));
    call.on('reconnected', () => tell('connected'));
    call.on('disconnect', () => tell('disconnected'));
    call.on('cancel', () => tell('disconnected'));
    call.on('error', error => {
      tell('disconnected', error);
      // Not every error ends the call by itself, and the microphone must not stay open.
      call.disconnect();
    });
  },
  mute: async isMuted => call.mute(isMuted),
  sendDigits: async digits => call.sendDigits(digits),
  disconnect: async () => call.disconnect(),
});

const inviteOf = (call: Call): CallInvite => ({
  sid: call.parameters.CallSid ?? '',
  onSettled(tell) {
    call.once('accept', () => tell(callOf(call)));
    call.on('reject', () => tell('refused'));
    for (const event of ['cancel', 'disconnect', 'error']) call.on(event, () => tell('missed'));
  },
  accept: async () => call.accept(),
  reject: async () => call.reject(),
});

export function createBrowserClient(): VoiceClient {
  let device: Device | undefined;
  let listener: Parameters<VoiceClient['listen']>[0] | undefined;

  /** A device belongs to a token, so it is made with the first one. */
  function deviceWith(token: string) {
    if (device) {
      device.updateToken(token);
      return device;
    }
    device = new sdk.Device(token);
    device.on('incoming', call => listener?.onCallInvite(inviteOf(call)));
    device.on('error', error => listener?.onError(error));
    return device;
  }

  function dropDevice() {
    device?.destroy();
    device = undefined;
  }

  /** A device that never got through to the service would take no other call. */
  async function use<Result>(token: string, signal: AbortSignal, task: (device: Device) => Promise<Result>) {
    signal.addEventListener('abort', dropDevice);
    try {
      return await task(deviceWith(token));
    } finally {
      signal.removeEventListener('abort', dropDevice);
    }
  }

  return {
    listen(given) {
      listener = given;
    },
    // A page's calls end with the page.
    current: async () => ({}),
    register: (token, _, signal) => use(token, signal, device => device.register()),
    async unregister() {
      if (device?.isBusy) await device.unregister();
      else dropDevice();
    },
    connect: (token, params, _, signal) =>
      use(token, signal, async device => callOf(await device.connect({ params }))),
  };
}
