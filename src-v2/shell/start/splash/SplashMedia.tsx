import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { tailwind } from '@/design/styling/utility-classes';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import type { AnimationPlayer as Player } from '@/platform/animation/AnimationPlayer';
import type { PublishedMedia } from './splash-prefetch';

interface SplashMediaProps {
  media: PublishedMedia;
  /** Given for an animation, absent for a video. */
  AnimationPlayer?: typeof Player;
}

/**
 * The city's own launch animation or video, which an earlier run has downloaded.
 * One that fails leaves the logo.
 */
export function SplashMedia({ media, AnimationPlayer }: SplashMediaProps) {
  const [hasFailed, setHasFailed] = useState(false);
  if (hasFailed) return null;

  const { uri, fit, backgroundColor, showAppLogo } = media;
  // Neither player can stretch its media, so "fill" is shown like "cover".
  const resizeMode = fit === 'contain' ? 'contain' : 'cover';
  const giveUp = () => setHasFailed(true);
  const shared = { source: { uri }, resizeMode, autoPlay: true, style: StyleSheet.absoluteFill } as const;
  return (
    <View
      testID="splash-media"
      style={[StyleSheet.absoluteFill, tailwind.style('items-center justify-center'), { backgroundColor }]}
    >
      {!AnimationPlayer ? (
        <VideoPlayer
          {...shared}
          muted
          shouldLoop
          disableFocus
          containerStyle={StyleSheet.absoluteFill}
          onError={giveUp}
        />
      ) : (
        <AnimationPlayer {...shared} loop onAnimationFailure={giveUp} />
      )}
      {showAppLogo && <EditionLogo />}
    </View>
  );
}
