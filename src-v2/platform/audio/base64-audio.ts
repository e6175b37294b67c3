import { File, Paths } from 'expo-file-system';
import { newId } from '../ids/new-id';

export interface PlayableAudio {
  uri: string;
  /** Takes the copy off the device. */
  release(): void;
}

/** Makes audio that came as base64 text playable, as a file in the cache. */
export function playableOf(base64: string): PlayableAudio {
  const file = new File(Paths.cache, `voice-${newId()}.mp3`);
  file.create();
  file.write(Uint8Array.from(atob(base64), letter => letter.charCodeAt(0)));
  return {
    uri: file.uri,
    release: () => {
      if (file.exists) file.delete();
    },
  };
}
