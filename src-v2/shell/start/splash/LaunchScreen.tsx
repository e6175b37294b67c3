import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { hideSplash, isSplashHidden, markSplashShown, whenSplashHidden } from '@/app/launch/splash';
import { useAppSelector } from '@/app/store/hooks';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { useTheme } from '@/design/theme/theme';
import { selectRunningBookingId } from '@/ride/trip/running-ride';
import { selectNeedsOnboarding } from '../../navigation/start-screen';
import { findSplashMedia } from './splash-prefetch';

/** The players load only where there is something to play. Not by `lazy`: React would render home first. */
async function loadCityMedia() {
  const media = await findSplashMedia();
  if (!media) return undefined;
  const [{ SplashMedia }, animations] = await Promise.all([
    import('./SplashMedia'),
    media.type === 'lottie' ? import('@/platform/animation/AnimationPlayer') : undefined,
  ]);
  return <SplashMedia media={media} AnimationPlayer={animations?.AnimationPlayer} />;
}

function Cover() {
  const theme = useTheme();
  const [media, setMedia] = useState<ReactNode>();
  useEffect(() => {
    markSplashShown();
    void quietly('The splash media did not load:', loadCityMedia).then(setMedia);
  }, []);
  return (
    <View
      testID="splash"
      style={[StyleSheet.absoluteFill, theme.style('bg-surface items-center justify-center gap-10')]}
    >
      <View style={{ transform: [{ scale: 1.6 }] }}>
        <EditionLogo />
      </View>
      <ActivityIndicator aria-hidden color={theme.muted} />
      {media}
    </View>
  );
}

/** Covers the app while a signed-in rider's running search or ride is looked up, unless this device knows of a ride. */
export function LaunchScreen() {
  const isHidden = useSyncExternalStore(whenSplashHidden, isSplashHidden);
  const isInPlace = useAppSelector(
    state => selectNeedsOnboarding(state) || selectRunningBookingId(state) !== undefined,
  );
  useEffect(() => {
    if (isInPlace) hideSplash();
  }, [isInPlace]);
  return isHidden || isInPlace ? null : <Cover />;
}
