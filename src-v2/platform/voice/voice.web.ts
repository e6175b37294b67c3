import { buildSetting } from '../settings/build-settings';
import type { Voice } from './voice-types';

/** A browser has no earpiece, and its calling library can't hold a call. */
export const voice: Voice = {
  isAvailable: () =>
    !['', 'false'].includes(buildSetting('VOICE_CALLS')) && 'RTCPeerConnection' in globalThis,
  canHold: false,
  canSwitchSpeaker: false,
  createClient: async () => (await import('./browser-client')).createBrowserClient(),
};
