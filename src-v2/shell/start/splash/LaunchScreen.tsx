import { useEffect, useState, useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { hideSplash, isSplashHidden, markSplashShown, whenSplashHidden } from '@/app/launch/splash';
import { lazyHelper } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { useTheme } from '@/design/theme/theme';
import { selectNeedsOnboarding } from '../../navigation/start-screen';
import { findSplashMedia } from './splash-prefetch';

const CityMedia = lazyHelper(
  'The splash media did not load:',
  async () => (await import('./SplashMedia')).SplashMedia,
);

function Cover() {
  const theme = useTheme();
  const [hasMedia, setHasMedia] = useState(false);
  useEffect(() => {
    markSplashShown();
    void findSplashMedia().then(media => setHasMedia(!!media));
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
      {hasMedia && <CityMedia />}
    </View>
  );
}

/** Covers the app while a signed-in rider's running search or ride is looked up. */
export function LaunchScreen() {
  const isHidden = useSyncExternalStore(whenSplashHidden, isSplashHidden);
  const needsOnboarding = useAppSelector(selectNeedsOnboarding);
  useEffect(() => {
    if (needsOnboarding) hideSplash();
  }, [needsOnboarding]);
  return isHidden || needsOnboarding ? null : <Cover />;
}
