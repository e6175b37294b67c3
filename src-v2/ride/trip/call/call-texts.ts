/*
 * Holds the English wording for calls, from the choice of a way to call to the running call.
 * Components pass an entry as a text key, or translate it themselves where a plain string is
 * needed, as for the label of the minimise key.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Components refer to the names on the left, so wording can change here alone, but a renamed entry
 * must be renamed wherever it is used.
 */
export const callTexts = defineTexts({
  InAppCall: 'In-app call',
  InAppCallDescription: 'Call over the internet. Your number stays private.',
  Recommended: 'Recommended',
  FailedToFetchAccessToken: 'The call couldn’t be set up. Try again, or call another way.',
  CallFailed: 'The call didn’t go through',
  MicrophoneAccessRequired: 'Microphone Access Required',
  MicrophoneAccessDescription:
    'To make and receive in-app calls, please enable microphone access in your device settings.',
  MicrophoneIsNeeded: 'Allow the microphone to call in the app.',
  IncomingCall: 'Your driver is calling',
  MissedCall: 'Your driver called you',
  CallConnecting: 'Connecting…',
  CallRinging: 'Ringing…',
  CallReconnecting: 'Reconnecting…',
  CallEnded: 'Call ended',
  CallOnHold: 'On hold',
  AcceptCall: 'Accept',
  RejectCall: 'Decline',
  EndCall: 'End call',
  MuteCall: 'Mute',
  HoldCall: 'Hold',
  CallSpeaker: 'Speaker',
  MinimiseCall: 'Minimise the call',
  ReturnToCall: 'Return to call',
});
