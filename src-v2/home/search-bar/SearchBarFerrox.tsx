import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import type { SearchBarProps } from './search-bar-props';

export function SearchBarFerrox({ onPressSearchInput }: SearchBarProps) {
  const { HomeScreen_accent, HomeScreen_accent_border, Text_neutralMax } = useThemeColors();
  return (
    <Pressable
      testID="home_where_are_you_going"
      eventName="home_where_are_you_going"
      accessibilityRole="button"
      accessibilityLabel="Where are you going button"
      accessibilityHint="Click here to book the ride"
      onPress={onPressSearchInput}
      style={[
        tailwind.style('mx-4 p-1'),
        { borderRadius: 20, borderWidth: 1.5, borderColor: HomeScreen_accent_border },
      ]}
    >
      <View style={tailwind.style('flex-row items-center gap-3 h-14 px-4 rounded-2xl bg-white')}>
        <LineIcon name="search" size={16} strokeWidth={2.6} color={HomeScreen_accent} />
        <Text
          textKey="Whereareyougoing_QuestionMark"
          type="subhead-1"
          numberOfLines={1}
          style={[tailwind.style('flex-1'), { color: Text_neutralMax }]}
        />
      </View>
    </Pressable>
  );
}
