/*
 * Draws the home's search bar in layers: a gradient at the bottom, an icon with changing example
 * texts above it, and a clear pressable on top that takes the press. The two lower layers are
 * hidden from screen readers, so the bar is announced once, under a name that stays the same while
 * the texts change.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useIsVisible } from '@/app/session/use-is-visible';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSearchTextCycleAnimation } from '@/design/motion/use-search-text-cycle-animation';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { BrandGradient } from './BrandGradient';
import { multimodalTexts as texts } from './multimodal-texts';

/** The same in every language. */
const TEXTS = [
  'Where are you going?',
  'Search "Bus Route"',
  'Search "Bus Stop"',
  'Search "Metro Station"',
  'Search "Suburban Station"',
];

/**
 * Has to stay translucent, because the pressable lies over the icon and the texts and a solid
 * colour would cover them.
 */
const pressedTint = { backgroundColor: 'rgba(255, 255, 255, 0.16)' };

/** Shows one text after another, and rests while another screen is in front. */
function CyclingText() {
  // `TEXTS` is built once outside the component, so the hook gets the same array on each render.
  // The second argument tells it whether this screen is the one in view.
  const { displayedText, textOpacity } = useSearchTextCycleAnimation(TEXTS, useIsVisible());
  // The opacity is read inside the animated style, so the fade runs without a new React render for
  // each frame.
  const fading = useAnimatedStyle(() => ({ opacity: textOpacity.get() }));
  return (
    <Animated.View style={[tailwind.style('flex-1'), fading]}>
      <Text
        textWithoutTranslation={displayedText}
        type="subhead-2"
        numberOfLines={1}
        style={tailwind.style('text-white')}
      />
    </Animated.View>
  );
}

/** Leads to the search for routes, stops and stations. */
export function HomeUniversalSearchButton({ onPress }: { onPress(): void }) {
  // Only the spoken name and hint are translated; the visible texts bypass translation.
  const t = useTranslate();
  return (
    <View style={[tailwind.style('h-14 overflow-hidden justify-center'), { borderRadius: 22 }]}>
      <BrandGradient id="universalSearch" />
      <View
        aria-hidden
        importantForAccessibility="no-hide-descendants"
        style={tailwind.style('flex-row items-center gap-3 px-5')}
      >
        <LineIcon name="search" size={18} color="#FFFFFF" />
        <CyclingText />
      </View>
      {/* Over the texts: its name mustn't change with them. */}
      <Pressable
        testID="universal_search_home_button"
        eventName="universal_search_home_button"
        accessibilityRole="button"
        accessibilityLabel={t(texts.UniversalSearch)}
        accessibilityHint={t(texts.UniversalSearchHint)}
        onPress={onPress}
        style={({ pressed }) => [StyleSheet.absoluteFill, pressed && pressedTint]}
      />
    </View>
  );
}
