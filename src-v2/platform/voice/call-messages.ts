import { loadVendor } from '../vendors/vendors';

let client: import('@twilio/voice-react-native-sdk').Voice | undefined;

/** A driver's call is announced, and withdrawn, by a push message. */
export const isCallMessage = (data: object) => 'twi_message_type' in data;

/**
 * Makes the phone ring. Twilio's own push service is off, since Android gives
 * all messages to one service only.
 */
export async function takeCallMessage(data: object) {
  client ??= loadVendor('twilio', () => {
    const {
      Voice,
    }: typeof import('@twilio/voice-react-native-sdk') = require('@twilio/voice-react-native-sdk');
    return new Voice();
  });
  const texts = Object.entries(data).filter(([, value]) => typeof value === 'string');
  await client?.handleFirebaseMessage(Object.fromEntries(texts));
}
