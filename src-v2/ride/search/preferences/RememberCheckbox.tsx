/*
 * Draws a labelled checkbox that switches its look at once, without animation, and takes its
 * colours from the theme. The owner holds the checked state; a press gives haptic feedback and
 * reports back.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { preferenceTexts } from '../../preferences/preference-table';

interface RememberCheckboxProps {
  value: boolean;
  /**
   * Passes no value: the owner must flip its own state, or the box stays as it was.
   */
  onValueChange(): void;
  testID: string;
  /**
   * Changes only the corners of the box, not its behaviour or its accessibility role.
   */
  isRound?: boolean;
}

/** Whether the preferences are kept for future rides. */
export function RememberCheckbox({ value, onValueChange, testID, isRound }: RememberCheckboxProps) {
  const theme = useTheme();
  // The haptic comes first, so it is felt with the press and doesn't wait for the owner's update.
  const press = () => {
    hapticEffect('selection');
    onValueChange();
  };
  return (
    <Pressable
      testID={testID}
      eventName={testID}
      accessibilityRole="checkbox"
      aria-checked={value}
      onPress={press}
      style={theme.style('flex-row items-center justify-center gap-2.5 min-h-11')}
    >
      <View
        style={theme.style(
          'w-[22px] h-[22px] border-2 items-center justify-center',
          isRound ? 'rounded-full' : 'rounded',
          value ? 'bg-inverse border-inverse' : 'border-faint',
        )}
      >
        {value && <LineIcon name="check" size={14} strokeWidth={3.5} color={theme.onInverse} />}
      </View>
      <Text
        textKey={preferenceTexts.SavePreferenceForFutureRides}
        type="body-1"
        style={theme.style('shrink')}
      />
    </Pressable>
  );
}
