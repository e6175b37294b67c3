/*
 * Shows the button that offers another driver in place of cancelling. It holds no state: the
 * parent decides whether it appears, when it loads and what a press does.
 */
import { View } from 'react-native';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useGetRemoteConfigTexts } from './fee/cancellation-texts';

interface FindAnotherDriverProps {
  image: string;
  /**
   * Swaps the picture for a spinner in a box of the same size, so the row doesn't jump, and blocks
   * further presses.
   */
  isLoading: boolean;
  /**
   * Blocks presses without a spinner, for when the ride is being cancelled instead.
   */
  disabled: boolean;
  onPress(): void;
}

export const FindAnotherDriver = ({ image, isLoading, disabled, onPress }: FindAnotherDriverProps) => {
  const theme = useTheme();
  // The title comes from remote config already worded, so it is shown without translation.
  const { findAnotherDriverText } = useGetRemoteConfigTexts().getCancellationTexts;
  return (
    <Pressable
      testID="find-another-driver"
      eventName="find-another-driver"
      accessibilityRole="button"
      aria-busy={isLoading}
      disabled={isLoading || disabled}
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 px-4 py-3 rounded-2xl bg-fill')}
    >
      <View aria-hidden={!isLoading} style={theme.style('w-14 h-9 justify-center')}>
        {isLoading ? (
          <ActivityIndicator color={theme.text} />
        ) : (
          <AnimatedImage image={image} resizeMode="contain" style={{ flex: 1 }} />
        )}
      </View>
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={findAnotherDriverText} type="subhead-3" />
        <Text textKey="FindAnotherDriverDescription" type="body-subtext" />
      </View>
    </Pressable>
  );
};
