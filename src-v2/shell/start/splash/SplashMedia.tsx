import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { tailwind } from '@/design/styling/utility-classes';
import { VideoPlayer } from '@/design/video/VideoPlayer';
import { findSplashMedia, type PublishedMedia } from './splash-prefetch';

/** The city's own launch animation or video, which an earlier run has downloaded. One that fails leaves the logo. */
export function SplashMedia() {
  const [media, setMedia] = useState<PublishedMedia>();
  useEffect(() => void findSplashMedia().then(setMedia), []);
  if (!media) return null;

  const { uri, type, fit, backgroundColor, showAppLogo } = media;
  // Neither player stretches; "fill" covers the screen as well.
  const resizeMode = fit === 'contain' ? 'contain' : 'cover';
  const giveUp = () => setMedia(undefined);
  const shared = { source: { uri }, resizeMode, autoPlay: true, style: StyleSheet.absoluteFill } as const;
  return (
    <View
      testID="splash-media"
      style={[StyleSheet.absoluteFill, tailwind.style('items-center justify-center'), { backgroundColor }]}
    >
      {type === 'video' ? (
        <VideoPlayer
          {...shared}
          muted
          shouldLoop
          disableFocus
          containerStyle={StyleSheet.absoluteFill}
          onError={giveUp}
        />
      ) : (
        <LottieWithFallback {...shared} loop onAnimationFailure={giveUp} />
      )}
      {showAppLogo && <EditionLogo />}
    </View>
  );
}
