/*
 * Shows the large picture or video at the top of a setup page. Both components leave still images
 * to SafetyPicture; LargeImageCard prefers a video and falls back to the image when there is no
 * address or the player reports an error.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useTheme } from '@/design/theme/theme';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { SafetyPicture } from '../art/SafetyPicture';

/**
 * A missing or empty name renders nothing, so no blank space is kept.
 */
export const HeroImage = ({ image }: { image?: string }) =>
  image ? <SafetyPicture image={image} height={180} /> : null;

interface LargeImageCardProps {
  /** Also stands in for a video that can't be played. */
  image?: string;
  videoUrl?: string;
  height?: number;
  pauseVideo?: boolean;
}

/**
 * With neither image nor video, an empty tinted box of the given height remains.
 */
export function LargeImageCard({ image, videoUrl, height = 260, pauseVideo }: LargeImageCardProps) {
  const theme = useTheme();
  // Starts with sound. The player is told its state and reports presses on its mute control, so
  // the value lives here.
  const [muted, setMuted] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  // Needs an image to fall back on: without one, the player stays mounted even after an error.
  if (image && (!videoUrl || hasFailed)) return <SafetyPicture image={image} height={height} />;
  return (
    <View style={[theme.style('rounded-2xl overflow-hidden bg-fill'), { height }]}>
      {!!videoUrl && (
        <VideoPlayer
          source={{ uri: videoUrl }}
          autoPlay
          resizeMode="cover"
          showMuteControl
          muted={muted}
          handleMuteToggle={() => setMuted(!muted)}
          pauseVideo={pauseVideo}
          disableFocus
          preventsDisplaySleepDuringVideoPlayback={false}
          onError={() => setHasFailed(true)}
        />
      )}
    </View>
  );
}
