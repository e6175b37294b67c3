import type { ReactNode } from 'react';
import { lazyPart } from '@/app/routes/lazy-screen';

// The player stays out of the download that a rider waits for.
const LoopingClip = lazyPart(async () => (await import('./LoopingClip')).LoopingClip);

/** What an empty screen shows: the operator's clip, or without its address the drawing. */
export function ClipOrDrawing({ uri, drawing }: { uri: string; drawing: ReactNode }) {
  if (!uri) return drawing;
  return <LoopingClip whileLoading={drawing} uri={uri} drawing={drawing} />;
}
