/*
 * Draws the search bar as a plain surface inside a coloured frame, with a search icon before the
 * question. The outer Pressable carries the border and the inner View the content, yet both act as
 * one button.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useThemeColors } from '@/design/tokens/use-theme-colors';
import { useTranslate } from '@/i18n/translate';
import { homeLabels } from '../home-labels';
import type { SearchBarProps } from './search-bar-props';

/**
 * `haveActiveRides` isn't taken from the props: here the icon depends on the city's setting alone,
 * so an active ride changes nothing.
 */
export function SearchBarFerrox({
  testID = 'home_where_are_you_going',
  onPressSearchInput,
  showSearchButtonIcon,
}: SearchBarProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { HomeScreen_accent, HomeScreen_accent_border, Text_neutralMax } = useThemeColors();
  // On Tailwind's usual scale the inner corners have a radius of 16 and the padding is 4, so the
  // outer radius of 20 keeps the two curves about parallel. Change one and the others should
  // follow.
  return (
    <Pressable
      testID={testID}
      eventName="home_where_are_you_going"
      accessibilityRole="button"
      accessibilityLabel={t(homeLabels.WhereToButton)}
      accessibilityHint={t(homeLabels.BookTheRideHint)}
      onPress={onPressSearchInput}
      style={[
        theme.style('mx-4 p-1'),
        { borderRadius: 20, borderWidth: 1.5, borderColor: HomeScreen_accent_border },
      ]}
    >
      <View style={theme.style('flex-row items-center gap-3 h-14 px-4 rounded-2xl bg-surface')}>
        {showSearchButtonIcon && (
          <LineIcon name="search" size={16} strokeWidth={2.6} color={HomeScreen_accent} />
        )}
        <Text
          textKey="Whereareyougoing_QuestionMark"
          type="subhead-1"
          numberOfLines={2}
          style={[theme.style('flex-1'), { color: Text_neutralMax }]}
        />
      </View>
    </Pressable>
  );
}
