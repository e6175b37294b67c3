import { View } from 'react-native';
import Animated, { FadeInUp, FadeOutDown, LayoutAnimationConfig } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { selectSearchSeed } from '../driver-search/looking-for-rides-slice';

const LINE_HEIGHT = 28;
const FLIP_MS = 200;

/** What is going on, one short text after another, and where the ride goes. */
export function SearchHeader({ text }: { text: string }) {
  const title = useAppSelector(selectSearchSeed)?.displayTitle;
  return (
    <View accessibilityLiveRegion="polite">
      <View style={{ height: LINE_HEIGHT, overflow: 'hidden' }}>
        <LayoutAnimationConfig skipEntering>
          <Animated.View
            key={text}
            entering={FadeInUp.duration(FLIP_MS)}
            exiting={FadeOutDown.duration(FLIP_MS)}
            style={tailwind.style('absolute inset-x-0')}
          >
            <Text textWithoutTranslation={text} type="title-3" numberOfLines={1} accessibilityRole="header" />
          </Animated.View>
        </LayoutAnimationConfig>
      </View>
      {title && (
        <View style={tailwind.style('flex-row items-center gap-1.5 mt-0.5')}>
          <LineIcon name="pin" size={16} color={colors.neutral700} />
          <Text
            textWithoutTranslation={title}
            type="body-2"
            numberOfLines={1}
            style={[tailwind.style('shrink'), { color: colors.neutral700 }]}
          />
        </View>
      )}
    </View>
  );
}
