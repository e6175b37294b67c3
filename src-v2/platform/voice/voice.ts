import { hasVendor } from '../vendors/vendors';
import type { Voice } from './voice-types';

/** Calls inside the app, unless the mock backend has put its own here. */
export const voice: Voice = {
  isAvailable: () => hasVendor('twilio'),
  canHold: true,
  canSwitchSpeaker: true,
  createClient: async () => (await import('./phone-client')).createPhoneClient(),
};
