/*
 * Draws a rounded button that shows a walking figure, an arrow and the front of a car above one
 * line of text. It keeps no state and passes a press straight to its parent's callback.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';

/**
 * LineIcon takes either the name of an icon or, as here, a list of SVG path strings that together
 * make up one drawing.
 */
const walker = [
  'M13 4.5h.01',
  'M12.5 8l-1.5 6 3 2.5.5 4.5',
  'M11 14l-3 7',
  'M7.5 12l1.5-3 3.5-1 2 3.5 2.5 1',
];
const carFront = [
  'M4 17v-5.5L6 6h12l2 5.5V17z',
  'M4 11.5h16',
  'M6 17v2M18 17v2',
  'M7.5 14.3h.01M16.5 14.3h.01',
];

/** Opens the walk to the pickup. */
export function DirectionsButton({ handleOnDirectionsPress }: { handleOnDirectionsPress(): void }) {
  const theme = useTheme();
  return (
    <Pressable
      testID="a8ee16d4-e628-4166-b8a8-6ef8b900c17g"
      eventName="floating_menu_directions"
      accessibilityRole="button"
      onPress={handleOnDirectionsPress}
      style={theme.style('h-12 px-3 items-center justify-center rounded-full bg-fill')}
    >
      <View style={theme.style('flex-row items-center gap-0.5')}>
        <LineIcon name={walker} size={17} />
        <LineIcon name="arrow-right" size={11} />
        <LineIcon name={carFront} size={17} />
      </View>
      <Text textKey="Directions" type="body-11" numberOfLines={1} />
    </Pressable>
  );
}
