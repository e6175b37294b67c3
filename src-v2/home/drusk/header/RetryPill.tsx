/*
 * Draws an outlined pill with a refresh icon and a retry label, and hands presses to `onPress`; it
 * holds no state and leaves the retrying to its owner.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import type { TextProps } from '@/design/text/Text';
import { Text } from '@/design/text/Text';

interface RetryPillProps {
  /**
   * Also used as the event's name, so uses that should be told apart need different values.
   */
  testID: string;
  /**
   * Colours the border, the icon and the label alike.
   */
  color: string;
  type: TextProps['type'];
  onPress(): void;
}

/** A small button that tries again what has failed. */
export const RetryPill = ({ testID, color, type, onPress }: RetryPillProps) => (
  <Pressable
    testID={testID}
    eventName={testID}
    accessibilityRole="button"
    onPress={onPress}
    hitSlop={6}
    style={tailwind.style('self-center mt-1')}
  >
    <View
      style={[
        tailwind.style('flex-row items-center rounded-full px-3 py-1.5 border'),
        { gap: 6, borderColor: color },
      ]}
    >
      <LineIcon name="refresh" size={14} color={color} />
      <Text textKey="Retry" type={type} style={{ color }} />
    </View>
  </Pressable>
);
