/*
 * Draws a checkbox row that keeps no state of its own. The tick follows isGiven, so it changes
 * only when the caller renders the row again with the new value. The whole row can be pressed,
 * label included, and it tells screen readers its role and state.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

interface ConsentBoxProps {
  isGiven: boolean;
  /**
   * Gets the state asked for, not the present one: a press while isGiven is false calls it with
   * true.
   */
  onChange: (isGiven: boolean) => void;
}

/** Asks whether offers and news may be sent. */
export const ConsentBox = ({ isGiven, onChange }: ConsentBoxProps) => {
  const theme = useTheme();
  return (
    <Pressable
      testID="comms-consent"
      eventName="comms-consent"
      accessibilityRole="checkbox"
      aria-checked={isGiven}
      hitSlop={8}
      onPress={() => onChange(!isGiven)}
      style={theme.style('flex-row items-center gap-3 mt-5')}
    >
      <View
        style={theme.style(
          'w-6 h-6 rounded-lg border-2 items-center justify-center',
          isGiven ? 'bg-primary border-primary' : 'bg-surface border-faint',
        )}
      >
        {isGiven && <LineIcon name="check" size={16} color={theme.onPrimary} strokeWidth={3} />}
      </View>
      <Text textKey="CommsConsent" type="body" tone="muted" style={theme.style('flex-1')} />
    </Pressable>
  );
};
