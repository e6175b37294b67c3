import { requireOptionalNativeModule } from 'expo';
import type { Voice } from './voice-types';

/** Calls inside the app, unless the mock backend has put its own here. */
export const voice: Voice = {
  isAvailable: () => requireOptionalNativeModule('TwilioVoiceExpoModule') !== null,
  canHold: true,
  canSwitchSpeaker: true,
  createClient: async () => (await import('./phone-client')).createPhoneClient(),
};
