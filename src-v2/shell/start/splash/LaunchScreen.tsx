import { type ReactNode, useEffect, useState, useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { whenFirstContentFrameDrawn } from '@/app/launch/first-frame';
import { hideSplash, isSplashHidden, markSplashShown, whenSplashHidden } from '@/app/launch/splash';
import { useAppSelector } from '@/app/store/hooks';
import type { AppState } from '@/app/store/store';
import { selectRidesUnderWay } from '@/booking/rides';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { useTheme } from '@/design/theme/theme';
import { selectNeedsOnboarding } from '../../navigation/start-screen';
import { findSplashMedia, hasSplashMedia } from './splash-prefetch';

/**
 * Loads the players only if there is something to play. `lazy` would not do: React would render home first.
 */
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

/**
 * Whether this device knows of a journey that may still go on. A rider in a ride starts at the ride instead.
 * What was begun on another phone is looked up while home shows, because few riders have anything.
 */
const selectHasJourneyToLookUp = (state: AppState) =>
  state.session.isOnJourney && selectRidesUnderWay(state).length === 0;

/**
 * Covers the app while the backend is asked whether the journey that this device knows of goes on, or to show
 * the city's own media. Nobody else waits.
 */
export function LaunchScreen() {
  const isHidden = useSyncExternalStore(whenSplashHidden, isSplashHidden);
  const [hasMedia] = useState(hasSplashMedia);
  const hasJourney = useAppSelector(selectHasJourneyToLookUp);
  const needsOnboarding = useAppSelector(selectNeedsOnboarding);
  const isShown = !needsOnboarding && (hasMedia || hasJourney);
  useEffect(() => (isShown ? undefined : whenFirstContentFrameDrawn(hideSplash)), [isShown]);
  return isHidden || !isShown ? null : <Cover />;
}
