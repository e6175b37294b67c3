/*
 * Draws the search bar as a filled, rounded box that is a single button: it takes no typing, and a
 * press goes to `onPressSearchInput`. The question fills the row and wraps to two lines at most,
 * with room for an arrow at the end.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { homeLabels } from '../home-labels';
import type { SearchBarProps } from './search-bar-props';

/**
 * A caller can change `testID`, while the event name stays the same wherever the bar stands.
 */
export function SearchBarClassic({
  testID = 'home_where_are_you_going',
  onPressSearchInput,
  showSearchButtonIcon,
  haveActiveRides,
}: SearchBarProps) {
  const t = useTranslate();
  const { where_you_going_bg, where_you_going_text } = useThemeColors();
  // The arrow needs both conditions. If the city wants it but a ride is active, it's left out and
  // the `flex-1` text spreads over its place.
  return (
    <Pressable
      testID={testID}
      eventName="home_where_are_you_going"
      accessibilityRole="button"
      accessibilityLabel={t(homeLabels.WhereToLabel)}
      accessibilityHint={t(homeLabels.BookTheRideHint)}
      onPress={onPressSearchInput}
      style={({ pressed }) => [tailwind.style('mx-5'), pressed && { opacity: 0.9 }]}
    >
      <View
        style={[
          tailwind.style('flex-row items-center h-16 px-4 gap-2'),
          { borderRadius: 18, backgroundColor: where_you_going_bg },
        ]}
      >
        <Text
          textKey="Whereareyougoing_QuestionMark"
          type="subhead-600"
          numberOfLines={2}
          style={[tailwind.style('flex-1'), { color: where_you_going_text }]}
        />
        {showSearchButtonIcon && !haveActiveRides && (
          <LineIcon name="arrow-right" size={22} strokeWidth={2.6} color={where_you_going_text} />
        )}
      </View>
    </Pressable>
  );
}
