import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { RNPressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { EditionLogo } from '../EditionLogo';
import { CarouselItemCentered, CarouselItemDefault } from './CarouselItem';
import { OnboardingIndicator } from './OnboardingIndicator';
import { selectOnboardingKind } from './onboarding-kind';
import { PaginationDots } from './PaginationDots';
import { SlidePager } from './SlidePager';
import { slidesOf } from './slides';
import { useLogoDiagnostic } from './use-logo-diagnostic';

/** What the app does for its riders, before they sign in. */
export function GettingStartedCarousel() {
  const navigation = useNavigation();
  const insets = useSafeAreaInsets();
  const { gettingStartedCarousalConfig, showCenteredGetStartedButton } = useAppSelector(
    state => selectAppConfig(state).screenConfig.gettingStartedCarouselScreenConfig,
  );
  const hasSteps = useAppSelector(state => selectOnboardingKind(state) === 'VELKA_TRANSIT');
  const [index, setIndex] = useState(0);
  const handleLogoClick = useLogoDiagnostic();
  const slides = slidesOf(gettingStartedCarousalConfig);
  const Item = showCenteredGetStartedButton ? CarouselItemCentered : CarouselItemDefault;
  const getStarted = () => navigation.navigate('LoginScreen');

  return (
    <View style={tailwind.style('flex-1 bg-white')}>
      <SlidePager
        index={index}
        onIndexChange={setIndex}
        slides={slides.map(slide => (
          <Item key={slide.title.textKey ?? slide.title.textWithoutTranslation} {...slide} />
        ))}
      />
      <View
        style={[
          tailwind.style('absolute left-4 right-4 flex-row items-center justify-between'),
          { top: insets.top },
        ]}
      >
        <RNPressable onPress={handleLogoClick}>
          <EditionLogo />
        </RNPressable>
      </View>
      <View style={[tailwind.style('px-6 gap-6'), { paddingBottom: insets.bottom }]}>
        <PaginationDots count={slides.length} index={index} />
        {hasSteps ? (
          <OnboardingIndicator
            data={slides}
            selectedIndex={index}
            onChange={setIndex}
            onPressGetStartedButton={getStarted}
          />
        ) : (
          <Button
            textKey="GetStarted"
            testID="onboarding_get_started"
            eventName="onboarding_get_started"
            onPress={getStarted}
            style={tailwind.style('h-14')}
          />
        )}
      </View>
    </View>
  );
}
