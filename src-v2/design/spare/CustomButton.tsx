/*
 * Draws a pressable box with an optional picture, the caller's children, a translated label and a
 * spinner in one row. The look comes from plain props, which are split between an outer wrapper
 * for the space around the button and an inner box for its frame and fill. The label is resolved
 * once and serves both the visible text and the screen reader.
 */
import type { ReactNode } from 'react';
import { type DimensionValue, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { ActivityIndicator } from '../loading/ActivityIndicator';
import { Image } from '../pictures/Image';
import { TouchableOpacity } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';

interface CustomButtonProps {
  buttonTextKey?: AnyTextKey;
  buttonTextArgs?: readonly TranslationArg[];
  onClick?: () => void;
  /**
   * Handed to the touchable as it is, whereas `loading` leaves the touchable enabled and takes
   * away its press handler.
   */
  disabled?: boolean;
  /** Shows that something is under way; the button takes no press meanwhile. */
  loading?: boolean;
  bgColor?: string;
  /**
   * Colours label and spinner. A colour in `textStyle` comes later and wins, but for the label
   * alone.
   */
  textColor?: string;
  textStyle?: StyleProp<TextStyle>;
  borderWidth?: number;
  borderColor?: string;
  borderRadius?: number;
  elevationValue?: number;
  /**
   * Without it the vertical padding of `py-4` sizes the button. Any given height, even 0, drops
   * that padding and centres the content instead.
   */
  height?: DimensionValue;
  /**
   * Insets the button from the edges of its wrapper; it adds no room beside the label.
   */
  paddingHorizontal?: number;
  marginTop?: number;
  marginBottom?: number;
  /**
   * Goes to the outer wrapper, after the padding and margins above, so it can override them but
   * does not reach the box with the fill.
   */
  style?: StyleProp<ViewStyle>;
  /** A picture before the label. */
  leftIcon?: unknown;
  /**
   * Stands between the picture and the label, and does not replace the label.
   */
  children?: ReactNode;
  accessibilityLabel?: string;
  testID?: string;
  /**
   * Falls back to `testID`, so a button with a test id logs under that name unless told otherwise.
   */
  eventName?: string;
  eventProps?: Record<string, unknown>;
}

/** A button over the full width, with a look of the caller's own. */
export function CustomButton({
  buttonTextKey,
  buttonTextArgs,
  onClick,
  disabled = false,
  loading = false,
  bgColor,
  textColor,
  textStyle,
  borderWidth = 0,
  borderColor,
  borderRadius = 10,
  elevationValue,
  height,
  paddingHorizontal = 16,
  marginTop,
  marginBottom,
  style,
  leftIcon,
  children,
  accessibilityLabel,
  testID,
  eventName = testID,
  eventProps,
}: CustomButtonProps) {
  const theme = useTheme();
  // The visible text is hidden from screen readers, because the touchable already speaks this
  // label or the caller's `accessibilityLabel`.
  const label = useGlimraTranslation(buttonTextKey, buttonTextArgs);
  const box = {
    borderWidth,
    borderColor,
    borderRadius,
    backgroundColor: bgColor,
    elevation: elevationValue,
    height,
  };
  return (
    <View style={[theme.style('w-full items-center'), { paddingHorizontal, marginTop, marginBottom }, style]}>
      <TouchableOpacity
        onPress={loading ? undefined : onClick}
        disabled={disabled}
        aria-busy={loading}
        testID={testID}
        eventName={eventName}
        eventProps={eventProps}
        accessibilityRole="button"
        accessibilityLabel={accessibilityLabel ?? label}
        style={theme.style('w-full')}
      >
        <View
          style={[
            theme.style(
              'w-full items-center overflow-hidden',
              height === undefined ? 'py-4' : 'justify-center',
            ),
            box,
          ]}
        >
          <View style={theme.style('flex-row items-center gap-2')}>
            {leftIcon !== undefined && (
              <View aria-hidden>
                <Image image={leftIcon} style={{ width: 24, height: 24 }} />
              </View>
            )}
            {children}
            <Text
              textWithoutTranslation={label}
              type="subhead-1"
              aria-hidden
              style={[textColor ? { color: textColor } : undefined, textStyle]}
            />
            {loading && <ActivityIndicator size="small" color={textColor ?? theme.text} />}
          </View>
        </View>
      </TouchableOpacity>
    </View>
  );
}
