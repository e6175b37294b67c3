/*
 * Defines the texts of recording, sending and keeping safety audio, for the sheets, the toasts and
 * the recorder itself.
 */
import { defineTexts } from '@/i18n/define-texts';

/**
 * Texts with {0} need the formatted length as their argument. Those that promise an hour depend on
 * `KEPT_FOR_MS` in the recorder, 60 * 60,000 ms, so both have to change together. The limit of one
 * recording for each SOS is likewise kept elsewhere, by `useRecordingSheets`.
 * `SafetyAudioRecordedFromSafetyCentre` is more than a label: it goes to support as the message of
 * the issue.
 */
export const recordingTexts = defineTexts({
  SafetyRecordingRuns: 'Recording…',
  SafetyRecordingHint: 'Only our safety team hears what you send.',
  SafetyRecordingStop: 'Stop recording',
  SafetyRecordingSend: 'Send to safety team',
  SafetyRecordingDiscard: 'Discard',
  SafetyRecordingKeep: 'Keep for later',
  SafetyRecordingKept: 'Recording stopped. It’s kept on this phone for an hour.',
  SafetyMicrophoneRefused: 'Allow the microphone to record audio. The other tools work without it.',
  SafetyRecordingFailed: 'The recording didn’t work. Please try again.',
  SafetyRecordingPauses:
    'Stay in the app while it records. To record in the background, allow notifications.',
  FileUploadedSuccessfully: 'File uploaded',
  UploadFailed: 'Upload failed',
  AudioSharedSuccessfullyWithSOSTeam: 'Audio shared with the SOS team',
  DismissToast: 'Dismiss toast',
  SafetyAudioRecordedFromSafetyCentre: 'Audio recorded from the safety centre',
  AudioSharingFailed: 'Your recording wasn’t sent',
  AudioSharingFailedHint:
    'Your recording ({0}) is kept for an hour after it was made. Check your connection and try again.',
  AudioSharingNeedsSos:
    'Outside a ride, a recording can be sent once you have called for help. Yours ({0}) is kept for an hour after it was made.',
  AudioAlreadyShared: 'You have already sent a recording',
  AudioLimitInRide:
    'Our safety team has it, along with the details of your ride. One recording can be sent for each SOS.',
  AudioLimitOutsideRide: 'Our safety team has it. One recording can be sent for each SOS.',
});
