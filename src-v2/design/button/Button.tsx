import type { ReactNode } from 'react';
import { ActivityIndicator, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { type HapticPattern, hapticEffect } from '../press/haptics';
import { Pressable, type PressableProps } from '../press/pressables';
import { styleAdapter } from '../press/style-adapter';
import { useScaleAnimation } from '../press/use-scale-animation';
import type { TextType } from '../styling/typography';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { type Theme, useTheme } from '../theme/theme';

/**
 * Both "danger" and "secondary-danger" remove or end something: the first fills the button with red, the
 * second only colours its label.
 */
type ButtonType =
  'primary' | 'secondary' | 'secondary-inverse' | 'secondary-danger' | 'danger' | 'clear' | 'link';
type ButtonSize = 'sm' | 'md' | 'lg' | 'xl';

export interface ButtonProps extends Omit<PressableProps, 'style' | 'children'> {
  type?: ButtonType;
  size?: ButtonSize;
  textKey?: AnyTextKey;
  args?: readonly TranslationArg[];
  /** A label that is ready to show. */
  text?: string;
  textType?: TextType;
  textColor?: string;
  textStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
  prefix?: ReactNode;
  suffix?: ReactNode;
  children?: ReactNode;
  bgColor?: string;
  style?: StyleProp<ViewStyle> | ((state: { pressed: boolean }) => StyleProp<ViewStyle>);
  disabled?: boolean;
  /** Shows that something is under way; the button takes no press meanwhile. */
  isLoading?: boolean;
  showLoader?: boolean;
  hapticFeedback?: HapticPattern | false;
  entering?: AnimatedProps<ViewStyle>['entering'];
  exiting?: AnimatedProps<ViewStyle>['exiting'];
}

/** The colours of labels, and of the fill where the edition chooses it. */
function colorsOf(type: ButtonType, theme: Theme): { content: string; fill?: string } {
  switch (type) {
    case 'primary':
      return { content: theme.onPrimary, fill: theme.primary };
    case 'danger':
      return { content: theme.onInverse, fill: theme.danger };
    case 'secondary-danger':
      return { content: theme.danger };
    case 'link':
      return { content: theme.info };
    default:
      return { content: theme.text };
  }
}

const roomy = { paddingHorizontal: 16 };

/** Small buttons share the medium ones' look; types without a fill share the link's. */
function lookOf(type: ButtonType, size: ButtonSize) {
  if (type === 'danger') return lookOf('primary', size);
  const isLarge = size === 'lg' || size === 'xl';
  if (type === 'clear' || type === 'link') return tailwind.style('button-link-lg', !isLarge && 'h-10');
  if (type === 'secondary' && size === 'xl') return tailwind.style('button-secondary-xl');
  if (isLarge) return [tailwind.style(`button-${type}-lg`), roomy];
  return tailwind.style(`button-${type === 'secondary-danger' ? 'secondary-inverse' : type}-md`);
}

/** The app's button. A screen has one of type "primary": the thing to do next. */
export function Button({
  type = 'primary',
  size = 'lg',
  textKey,
  args,
  text,
  textType,
  textColor,
  textStyle,
  numberOfLines,
  prefix,
  suffix,
  children,
  bgColor,
  style,
  disabled = false,
  isLoading = false,
  showLoader = true,
  hapticFeedback = 'selection',
  entering,
  exiting,
  onPress,
  ...rest
}: ButtonProps) {
  const { handlers, animatedStyle } = useScaleAnimation();
  const theme = useTheme();
  const { content, fill } = colorsOf(type, theme);
  const isOff = disabled && !isLoading;
  const color = isOff ? theme.faint : (textColor ?? content);
  const backgroundColor = bgColor ?? fill;
  const isLarge = size === 'lg' || size === 'xl';
  const hasLabel = textKey !== undefined || text !== undefined;
  const isSpinning = isLoading && showLoader;

  return (
    <Pressable
      accessibilityRole="button"
      aria-busy={isLoading}
      {...rest}
      eventName={rest.eventName ?? rest.testID}
      {...handlers}
      disabled={disabled || isLoading}
      onPress={
        onPress &&
        (event => {
          if (hapticFeedback) hapticEffect(hapticFeedback);
          onPress(event);
        })
      }
      // A small button reacts to presses on its visible shape only, not on the rest of its row.
      pointerEvents={isLarge ? undefined : 'box-none'}
      // As round as the visible shape, because the browser draws its focus ring around this one.
      style={{ borderRadius: isLarge ? 16 : 20 }}
    >
      {({ pressed }) => (
        <Animated.View
          hitSlop={isLarge ? undefined : 4}
          entering={entering}
          exiting={exiting}
          style={[
            lookOf(type, size),
            backgroundColor && { backgroundColor: isOff ? theme.line : backgroundColor },
            styleAdapter<ViewStyle, { pressed: boolean }>(style, { pressed }),
            animatedStyle,
          ]}
        >
          {/* While it loads, the label stays for the button's width and its name. */}
          <View
            style={[
              theme.style('flex-row items-center justify-center gap-2 max-w-full'),
              isSpinning && { opacity: 0 },
            ]}
          >
            {prefix}
            {hasLabel && (
              <Text
                textKey={textKey}
                args={args}
                textWithoutTranslation={text}
                type={textType ?? (isLarge ? 'callout' : 'callout-2')}
                // A large button has room for a second line, which long words need where the button is
                // narrow.
                numberOfLines={numberOfLines ?? (isLarge ? 2 : 1)}
                style={[{ color, flexShrink: 1, textAlign: 'center' }, textStyle]}
              />
            )}
            {children}
            {suffix}
          </View>
          {isSpinning && (
            <View style={theme.style('absolute inset-0 items-center justify-center')}>
              <ActivityIndicator color={color} aria-hidden />
            </View>
          )}
        </Animated.View>
      )}
    </Pressable>
  );
}
