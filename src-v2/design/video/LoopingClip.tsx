import type { ReactNode } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { SMALL_PHONE_HEIGHT } from '../layout/screen-metrics';
import { VideoPlayer } from './VideoPlayer';

/** A clip of the operator's. The drawing stands in until it plays, and when it fails. */
export function LoopingClip({ uri, drawing }: { uri: string; drawing: ReactNode }) {
  const size = useWindowDimensions().height < SMALL_PHONE_HEIGHT ? 200 : 240;
  return (
    <View style={{ width: size, height: size, borderRadius: 28, overflow: 'hidden' }}>
      <VideoPlayer
        autoPlay
        muted
        disableFocus
        source={{ uri }}
        resizeMode="cover"
        preventsDisplaySleepDuringVideoPlayback={false}
        bufferingElement={drawing}
        fallbackElement={drawing}
      />
    </View>
  );
}
