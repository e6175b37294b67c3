/*
 * Plays one safety video at a time, with progress bars and a close button above it and the title
 * and the previous and next buttons below. The position in the list from useSafetyVideos is the
 * only state: bars, source, title and disabled buttons all follow from it. A position without a
 * video closes the screen.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { IconButton } from '@/design/button/IconButton';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { useSafetyVideos, videoTexts } from './safety-videos';

const white = { color: 'white' };

/** The safety videos on the whole screen, one at a time. */
export function VideoPlayerScreen({ initialVideoIndex = 0 }: ScreenProps<'safetyVideoPlayer'>) {
  const { top, bottom } = useSafeAreaInsets();
  const videos = useSafetyVideos();
  // The route's index counts for the first render only; afterwards the two buttons move the
  // position. They are disabled at 0 and at the last index, which keeps it inside the list.
  const [position, setPosition] = useState(initialVideoIndex);
  const video = videos[position];
  const isMissing = !video;
  // Leaving is a side effect, so it waits until after the render, which shows nothing meanwhile.
  // The effect depends on the boolean because the video objects are built anew on each render.
  useEffect(() => {
    if (isMissing) goBack();
  }, [isMissing]);
  if (!video) return null;

  // At position 1 of 4 videos, two bars are white and two grey. The key on the player mounts a
  // fresh one for each position, so nothing carries over from the video before.
  return (
    <View testID="safety-video-player" style={tailwind.style('flex-1 bg-black')}>
      <View style={[tailwind.style('flex-row items-center gap-1 px-4 pb-3'), { paddingTop: top }]}>
        <View style={tailwind.style('me-3')}>
          <IconButton id="close-video-button" icon="close" labelKey="Close" onPress={() => goBack()} />
        </View>
        {videos.map(({ name }, index) => (
          <View
            key={name}
            style={[
              tailwind.style('flex-1 h-1 rounded-full'),
              { backgroundColor: index <= position ? 'white' : '#767b84' },
            ]}
          />
        ))}
      </View>
      <VideoPlayer
        key={position}
        source={{ uri: video.videoUrl }}
        autoPlay
        enablePauseOnGesture
        fallbackElement={<Text textKey={videoTexts.SafetyVideoFailed} type="body-2" style={white} />}
      />
      <View
        style={[
          tailwind.style('absolute inset-x-0 bottom-0 flex-row items-center gap-3 px-4 pt-4 bg-[#000000B3]'),
          { paddingBottom: bottom },
        ]}
      >
        <Text
          textKey={video.titleTextKey}
          type="subhead-700"
          accessibilityRole="header"
          style={[tailwind.style('flex-1'), white]}
        />
        <IconButton
          id="previous-video-button"
          icon="arrow-left"
          size={48}
          labelKey={videoTexts.PreviousVideo}
          disabled={position === 0}
          onPress={() => setPosition(position - 1)}
        />
        <IconButton
          id="next-video-button"
          icon="arrow-right"
          size={48}
          labelKey={videoTexts.NextVideo}
          disabled={position === videos.length - 1}
          onPress={() => setPosition(position + 1)}
        />
      </View>
    </View>
  );
}
