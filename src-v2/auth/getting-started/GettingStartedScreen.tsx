import { useNavigation } from '@react-navigation/native';
import { lazy, Suspense } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { GettingStartedCarousel } from './GettingStartedCarousel';
import { selectOnboardingKind } from './onboarding-kind';
import { useInstallDiagnostic } from './use-install-diagnostic';

const MultimodalOnboarding = lazy(async () => ({
  default: (await import('./MultimodalOnboarding')).MultimodalOnboarding,
}));

/** What the app does for its riders, before they sign in. */
export function GettingStartedScreen() {
  const navigation = useNavigation();
  const kind = useAppSelector(selectOnboardingKind);
  const diagnostic = useInstallDiagnostic();
  const getStarted = () => navigation.navigate('LoginScreen');

  if (kind === 'MULTIMODAL') {
    return (
      <Suspense fallback={null}>
        <MultimodalOnboarding
          onPressGetStartedButton={getStarted}
          onLongPressGetStartedButton={diagnostic.show}
        />
      </Suspense>
    );
  }
  return (
    <GettingStartedCarousel
      hasSteps={kind === 'VELKA_TRANSIT'}
      onGetStarted={getStarted}
      onLogoClick={diagnostic.handleLogoClick}
    />
  );
}
