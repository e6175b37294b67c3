/*
 * Shows the configured slides in a pager, with the logo laid over them and the controls below. One
 * index holds the position: the pager and the step buttons set it, while the pager, the dots and
 * the buttons read it. The app configuration gives the slides and their alignment, and the caller
 * decides between step buttons and a single start button.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { RNPressable } from '@/design/press/pressables';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { CarouselItemCentered, CarouselItemDefault } from './CarouselItem';
import { OnboardingIndicator } from './OnboardingIndicator';
import { slidesOf } from './slides';

export interface GettingStartedCarouselProps {
  /** Whether riders go from slide to slide by buttons before they can begin. */
  hasSteps: boolean;
  onGetStarted: () => void;
  onLogoClick: () => void;
}

/** The edition's slides, full of pictures. */
export function GettingStartedCarousel({ hasSteps, onGetStarted, onLogoClick }: GettingStartedCarouselProps) {
  const theme = useTheme();
  // The logo floats over the pager and so needs the top inset itself; the bottom one keeps the
  // controls clear of the screen's edge.
  const insets = useSafeAreaInsets();
  const { gettingStartedCarousalConfig, showCenteredGetStartedButton } = useAppSelector(
    state => selectAppConfig(state).screenConfig.gettingStartedCarouselScreenConfig,
  );
  const [index, setIndex] = useState(0);
  // A slide's title also serves as its React key, so no two slides may share one.
  const slides = slidesOf(gettingStartedCarousalConfig);
  const t = useTranslate();
  // Serves the step buttons, whose change of slide is also spoken; the pager sets the index
  // without an announcement.
  const showSlide = (next: number) => {
    setIndex(next);
    // For an index without a slide the empty object keeps this from throwing, and an empty text is
    // announced.
    const { textKey, textWithoutTranslation } = slides[next]?.title ?? {};
    screenReader.announce(textKey ? t(textKey) : String(textWithoutTranslation ?? ''));
  };
  // Both are defined at module level, so a new render keeps the mounted slides; a component made
  // in here would remount them each time.
  const Item = showCenteredGetStartedButton ? CarouselItemCentered : CarouselItemDefault;

  return (
    <View style={theme.style('flex-1 bg-surface')}>
      <SlidePager
        index={index}
        onIndexChange={setIndex}
        slides={slides.map(slide => (
          <Item key={slide.title.textKey ?? slide.title.textWithoutTranslation} {...slide} />
        ))}
      />
      <View
        style={[
          theme.style('absolute left-4 right-4 flex-row items-center justify-between'),
          { top: insets.top },
        ]}
      >
        <RNPressable accessible={false} tabIndex={-1} onPress={onLogoClick}>
          <EditionLogo />
        </RNPressable>
      </View>
      <View style={[theme.style('px-6 gap-6'), { paddingBottom: insets.bottom }]}>
        <PaginationDots count={slides.length} index={index} />
        {hasSteps ? (
          <OnboardingIndicator
            data={slides}
            selectedIndex={index}
            onChange={showSlide}
            onPressGetStartedButton={onGetStarted}
          />
        ) : (
          <Button
            textKey="GetStarted"
            testID="onboarding_get_started"
            onPress={onGetStarted}
            style={theme.style('h-14')}
          />
        )}
      </View>
    </View>
  );
}
