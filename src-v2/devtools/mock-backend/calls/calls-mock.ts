/*
 * Puts a pretended calling service in place of the real one, and gives the panel the means to play
 * the driver's side of a call. Installing it changes the shared `voice` object, so whoever uses
 * that object gets the mock client.
 */
import { voice } from '@/platform/voice/voice';
import type { MockFeature } from '../mock-feature';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { button, mockSwitch, switchFor } from '../panel-controls';
import { driverCalls, driverHangsUp, driverOnThePhone, line, mockVoiceClient } from './mock-voice';

const tokenIsRefused = mockSwitch('voiceTokenIsRefused', 'The calling service gives no token');

/** Lets a browser show the call screen as it is on a phone. */
const hasPhoneKeys = switchFor({
  name: 'callHasPhoneKeys',
  label: 'Hold and speaker, as on a phone',
  // Reads only `canHold`, while setting changes hold and speaker together.
  get: () => voice.canHold,
  set: isOn => void Object.assign(voice, { canHold: isOn, canSwitchSpeaker: isOn }),
});

/**
 * The token is sent as a JSON string, quotes included, and carries the ride's id from the query,
 * so different rides get different tokens.
 */
const giveToken = ({ query }: MockRequest) =>
  tokenIsRefused.get()
    ? refused(400, 'INVALID_REQUEST', 'No token for this ride')
    : new Response(JSON.stringify(`voice-token-${query.get('bapRideId')}`));

export const callsMock: MockFeature = {
  routes: [createRoute('GET', '/call/twillio/accessToken', giveToken)],
  install: () => Object.assign(voice, { isAvailable: () => true, createClient: async () => mockVoiceClient }),
  panel: {
    subject: 'Ride',
    sections: {
      Calls: [
        button('Driver calls', driverCalls),
        button('Driver hangs up', driverHangsUp),
        driverOnThePhone,
        tokenIsRefused,
        hasPhoneKeys,
      ],
    },
  },
  controls: { driverCalls, driverHangsUp, voiceLine: () => line },
};
