import type { PlayableAudio } from './base64-audio';

/** The blob names no type: a browser tells the format by the bytes, whichever host recorded them. */
export function playableOf(base64: string): PlayableAudio {
  const uri = URL.createObjectURL(new Blob([Uint8Array.from(atob(base64), letter => letter.charCodeAt(0))]));
  return { uri, release: () => URL.revokeObjectURL(uri) };
}
