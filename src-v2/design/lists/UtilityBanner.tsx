/*
 * Draws a pressable banner with an icon, a title, an optional subtitle and something at its right
 * end. Most of its looks can be replaced one by one through props, whose defaults give a light
 * banner with an arrow. A press gives haptic feedback and then calls the parent, and the banner
 * keeps no state.
 */
import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { LineIcon } from '../icons/LineIcon';
import { hapticEffect } from '../press/haptics';
import { TouchableOpacity } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { colors } from '../tokens/colors';
import { cardShadow } from './card-shadow';

interface UtilityBannerProps {
  onPress: () => void;
  titleTextKey?: AnyTextKey;
  titleTextArgs?: readonly TranslationArg[];
  subtitleTextKey?: AnyTextKey;
  subtitleTextArgs?: readonly TranslationArg[];
  LeftIcon?: ReactNode;
  /**
   * Left undefined, it becomes the arrow. Null leaves the round tile empty.
   */
  RightIcon?: ReactNode;
  /**
   * Tints only the default arrow, not `LeftIcon` or a `RightIcon` passed in. It must stay ahead of
   * `RightIcon` in the destructuring, because that default reads it.
   */
  iconFillColor?: string;
  /** Stands in place of the arrow and its tile. */
  rightView?: ReactNode;
  containerBackground?: string;
  titleTextStyleFontSize?: number;
  titleTextFontWeight?: TextStyle['fontWeight'];
  /**
   * Comes after the size and weight props, so it wins over them.
   */
  titleTextStyles?: StyleProp<TextStyle>;
  /**
   * Replaces the default as a whole: passing only a font size also drops the default colour.
   */
  subTitleStyles?: StyleProp<TextStyle>;
  /**
   * Styles the round tile, not the icon in it, and has no effect when `rightView` is given.
   */
  rightIconStyles?: StyleProp<ViewStyle>;
  /**
   * Space of 15 below the banner unless set. Pass 0 where the parent spaces its children itself.
   */
  marginBottom?: number;
}

/** A row that invites to something: "Add emergency contacts". */
export const UtilityBanner = ({
  onPress,
  titleTextKey,
  titleTextArgs,
  subtitleTextKey,
  subtitleTextArgs,
  LeftIcon,
  iconFillColor = colors.gray700,
  RightIcon = <LineIcon name="arrow-right" size={18} color={iconFillColor} />,
  rightView,
  containerBackground = colors.neutral100,
  titleTextStyleFontSize = 18,
  titleTextFontWeight = '500',
  titleTextStyles,
  subTitleStyles = { color: colors.black900 },
  rightIconStyles,
  marginBottom = 15,
}: UtilityBannerProps) => {
  const theme = useTheme();
  // The tile is drawn whenever `rightView` is null or undefined, so null doesn't clear the right
  // end.
  return (
    <TouchableOpacity
      onPress={() => {
        hapticEffect('selection');
        onPress();
      }}
      testID="utility-banner"
      eventName="utility-banner"
      accessibilityRole="button"
      style={[
        theme.style('flex-row items-center justify-between gap-3 rounded-2xl p-4'),
        { backgroundColor: containerBackground, marginBottom },
        cardShadow,
      ]}
    >
      <View style={theme.style('flex-1 flex-row items-center gap-3')}>
        {LeftIcon}
        <View style={theme.style('flex-1')}>
          <Text
            textKey={titleTextKey}
            args={titleTextArgs}
            type="callout-1"
            style={[{ fontSize: titleTextStyleFontSize, fontWeight: titleTextFontWeight }, titleTextStyles]}
          />
          {subtitleTextKey && (
            <Text
              textKey={subtitleTextKey}
              args={subtitleTextArgs}
              type="callout-1"
              style={[theme.style('text-[13px] leading-[18px] opacity-80'), subTitleStyles]}
            />
          )}
        </View>
      </View>
      {rightView ?? (
        <View
          style={[theme.style('w-9 h-9 rounded-full items-center justify-center bg-fill'), rightIconStyles]}
        >
          {RightIcon}
        </View>
      )}
    </TouchableOpacity>
  );
};
