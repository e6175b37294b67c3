import { setAudioModeAsync } from 'expo-audio';

/** The phone has one mode for all that sounds or records, so a change keeps what others need. */
const mode = { playsInSilentMode: true, shouldPlayInBackground: false, allowsBackgroundRecording: false };

export const changeAudioMode = (changes: Partial<typeof mode>): Promise<void> =>
  setAudioModeAsync(Object.assign(mode, changes));
