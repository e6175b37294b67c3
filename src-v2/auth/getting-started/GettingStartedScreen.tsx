import { useNavigation } from '@react-navigation/native';
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { preloadable, spinner } from '@/app/routes/lazy-screen';
import { useAppSelector } from '@/app/store/hooks';
import { store } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { tailwind } from '@/design/styling/utility-classes';
import { LanguageSwitch } from '../language/LanguageSwitch';
import type { GettingStartedCarouselProps } from './GettingStartedCarousel';
import { selectOnboardingKind } from './onboarding-kind';
import { useInstallDiagnostic } from './use-install-diagnostic';

const MultimodalOnboarding = preloadable(
  async () => (await import('./MultimodalOnboarding')).MultimodalOnboarding,
  spinner,
);
// Loaded at once where it is the app's very first screen, so that it is part of the first render.
if (selectOnboardingKind(store.getState()) === 'MULTIMODAL')
  void quietly('The way in did not load ahead:', MultimodalOnboarding.load);

/** Comes with the first screen's code, but runs only in editions that have slides. */
function Slides(props: GettingStartedCarouselProps) {
  const {
    GettingStartedCarousel,
  }: typeof import('./GettingStartedCarousel') = require('./GettingStartedCarousel');
  return <GettingStartedCarousel {...props} />;
}

/** What the app does for its riders, before they sign in. */
export function GettingStartedScreen() {
  const navigation = useNavigation();
  const kind = useAppSelector(selectOnboardingKind);
  const { showLanguageSelection } = useAppSelector(
    state => selectAppConfig(state).screenConfig.gettingStartedCarouselScreenConfig,
  );
  const diagnostic = useInstallDiagnostic();
  const { top } = useSafeAreaInsets();
  const getStarted = () => navigation.navigate('LoginScreen');

  return (
    <>
      {kind === 'MULTIMODAL' ? (
        <MultimodalOnboarding.Component
          onPressGetStartedButton={getStarted}
          onLongPressGetStartedButton={diagnostic.show}
        />
      ) : (
        <Slides
          hasSteps={kind === 'VELKA_TRANSIT'}
          onGetStarted={getStarted}
          onLogoClick={diagnostic.handleLogoClick}
        />
      )}
      {showLanguageSelection && (
        <View style={[tailwind.style('absolute'), { top, end: 16 }]}>
          <LanguageSwitch />
        </View>
      )}
    </>
  );
}
