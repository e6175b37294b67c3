import { useLayoutEffect } from 'react';
import { View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { selectSearchSeed } from '../../lifecycle/driver-search/looking-for-rides-slice';
import { useRideSearchTextFlipper } from './use-search-text';

/** Room for two lines: the sheet stays as high when a text needs both. */
const TEXT_HEIGHT = 48;
const flip = { duration: 200, easing: Easing.inOut(Easing.quad) };
/** Less than a quarter turn, so that a text can be read from its first moment. */
const TILT = -70;

/** Each new text flips in downwards. */
function FlippingText({ text }: { text: string }) {
  const tilt = useSharedValue(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: every text has its flip
  useLayoutEffect(() => {
    tilt.set(TILT);
    tilt.set(withTiming(0, flip));
  }, [text, tilt]);
  const tilted = useAnimatedStyle(() => ({
    transform: [{ perspective: 500 }, { rotateX: `${tilt.get()}deg` }],
  }));
  return (
    <Animated.View style={[tailwind.style('self-stretch justify-end'), { height: TEXT_HEIGHT }, tilted]}>
      <OpeningText
        textWithoutTranslation={text}
        type="callout"
        numberOfLines={2}
        accessibilityRole="header"
        level={1}
        style={tailwind.style('text-center')}
      />
    </Animated.View>
  );
}

/** What is going on, one short text after another, and where the ride goes. */
export function SearchHeader() {
  const { visibleText, isRepeated } = useRideSearchTextFlipper();
  const title = useAppSelector(selectSearchSeed)?.displayTitle;
  const theme = useTheme();
  return (
    <View
      testID="search-header"
      aria-live={isRepeated ? 'off' : 'polite'}
      style={theme.style('items-center gap-1')}
    >
      <FlippingText text={visibleText} />
      {title && (
        <View style={theme.style('flex-row items-center gap-1.5')}>
          <LineIcon name="navigation" size={14} color={theme.muted} />
          <Text
            textWithoutTranslation={title}
            type="body-2"
            numberOfLines={1}
            tone="muted"
            style={theme.style('shrink')}
          />
        </View>
      )}
    </View>
  );
}
