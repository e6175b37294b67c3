import type { ReactNode } from 'react';
import { VideoPlayer } from '@/design/video/VideoPlayer';

const CLIP = { width: 240, height: 240, borderRadius: 28, overflow: 'hidden' } as const;

/** The operator's clip for a rider without tickets. A drawing stands in until it plays, and when it fails. */
export const EmptyTicketsClip = ({ uri, drawing }: { uri: string; drawing: ReactNode }) => (
  <VideoPlayer
    autoPlay
    muted
    disableFocus
    source={{ uri }}
    resizeMode="cover"
    preventsDisplaySleepDuringVideoPlayback={false}
    containerStyle={CLIP}
    style={CLIP}
    bufferingElement={drawing}
    fallbackElement={drawing}
  />
);
