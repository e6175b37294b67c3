/*
 * Shows one preference per page, with the headers lying outside the pager. The position is held
 * twice: `index` is React state that moves by whole pages and serves the dots and screen readers,
 * while `progress` is a shared value from which the headers take their opacity without a render.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { PreferencePicture } from '../../preferences/PreferenceExplanation';
import type { Preference } from '../../preferences/preference-table';

const HEIGHT = 343;

interface CarouselProps {
  preferences: readonly Preference[];
  firstIndex: number;
  onBackPress(): void;
}

interface HeaderProps {
  item: Preference;
  index: number;
  progress: SharedValue<number>;
  isShown: boolean;
}

/** The headers lie on top of each other, and each fades as its page is swiped away. */
function FadingHeaderItem({ item, index, progress, isShown }: HeaderProps) {
  const theme = useTheme();
  const { icon: carouselIcon, headlineKey: carouselTitle } = item;
  // Half way between pages 1 and 2, `progress` is 1.5 and both headers have an opacity of 0.5.
  // From a full page away the difference is 1 or more, and `Math.max` keeps the result at 0.
  const fading = useAnimatedStyle(() => ({ opacity: Math.max(0, 1 - Math.abs(progress.get() - index)) }));
  // The header covers the row of the back button, so it lets touches through, and its start
  // padding of 52 keeps the button's 40 and a gap of 12 free.
  return (
    <Animated.View
      aria-hidden={!isShown}
      pointerEvents="none"
      style={[theme.style('absolute top-0 inset-x-4 gap-3'), fading]}
    >
      <View style={[theme.style('flex-row items-center h-10'), { paddingStart: 52 }]}>
        <Text
          textKey={item.titleKey}
          type="callout"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        <LineIcon name={carouselIcon} />
      </View>
      <Text textKey={carouselTitle} type="title-3" numberOfLines={3} />
    </Animated.View>
  );
}

/** The preferences one at a time, each with its picture. */
export function RidePreferencesCarouselUI({ preferences, firstIndex, onBackPress }: CarouselProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Both positions start at the row that was tapped, so its header is visible at once.
  // `firstIndex` is read on mounting only; a later change of it moves nothing.
  const [index, setIndex] = useState(firstIndex);
  const progress = useSharedValue(firstIndex);
  const goBack = () => {
    hapticEffect('impactHeavy');
    onBackPress();
  };
  // Kept in the order of `preferences`, as are the headers, because one index addresses both.
  const slides = preferences.map(preference => (
    <View key={preference.id} style={theme.style('flex-1 justify-end px-4 py-4')}>
      <PreferencePicture preference={preference} />
    </View>
  ));
  return (
    <View style={{ height: HEIGHT }}>
      <View style={theme.style('flex-row items-center gap-3 px-4')}>
        <Pressable
          testID="carousel_go_back_button"
          eventName="carousel_go_back_button"
          accessibilityRole="button"
          accessibilityLabel={t('BackButton')}
          onPress={goBack}
          style={theme.style('w-10 h-10 rounded-full bg-fill items-center justify-center')}
        >
          <LineIcon name="arrow-left" size={20} />
        </Pressable>
      </View>
      <SlidePager index={index} onIndexChange={setIndex} slides={slides} progress={progress} />
      {preferences.map((item, at) => (
        <FadingHeaderItem key={item.id} item={item} index={at} progress={progress} isShown={at === index} />
      ))}
      <PaginationDots count={preferences.length} index={index} />
    </View>
  );
}
