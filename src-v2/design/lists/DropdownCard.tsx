/*
 * Draws a card whose title row opens and closes its contents, with the title given as text or as a
 * translation key. Whether it is open is kept here: the parent sets the start and hears of
 * presses, but can't open or close it afterwards. Animation is off unless asked for, and the one
 * flag governs the chevron, the card's change of size and the fade of the contents.
 */
import { type ReactNode, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { FadeIn, LinearTransition, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { cardShadow } from './card-shadow';

interface DropdownCardProps {
  testID: string;
  /** The press is logged under this name. */
  eventName?: string;
  eventProps?: Record<string, unknown>;
  /** Shown as it is, in place of the key's text. */
  title?: string;
  /**
   * Used only when `title` is null or undefined, so an empty `title` still wins and leaves the row
   * blank. With neither of them the text is empty too.
   */
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly (string | number)[];
  /** Lies over the title row's own style. */
  titleStyle?: StyleProp<ViewStyle>;
  /** Whether the card is open at first. */
  initialState: boolean;
  enableAnimation?: boolean;
  /**
   * Called on each press without the new state. A parent that needs to know it must count from
   * `initialState`.
   */
  onToggle?(): void;
  accessibilityLabel?: string;
  /** Stands before the chevron. */
  rightElement?: ReactNode;
  /**
   * Unmounted while the card is closed, so state inside doesn't outlast a closing.
   */
  children?: ReactNode;
}

/** A card that shows its contents on demand. */
export function DropdownCard({
  title,
  titleTextKey,
  titleArgs,
  enableAnimation = false,
  ...props
}: DropdownCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Takes `initialState` on the first render only. A later change of the prop does nothing.
  const [isExpanded, setIsExpanded] = useState(props.initialState);
  // With 0 the chevron still goes through `withTiming`, but turns at once.
  const duration = enableAnimation ? 300 : 0;
  const turned = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(isExpanded ? '180deg' : '0deg', { duration }) }],
  }));
  const toggle = () => {
    setIsExpanded(!isExpanded);
    props.onToggle?.();
  };
  return (
    <Animated.View
      layout={enableAnimation ? LinearTransition : undefined}
      style={[theme.style('rounded-2xl bg-surface overflow-hidden'), cardShadow]}
    >
      <Pressable
        onPress={toggle}
        testID={props.testID}
        eventName={props.eventName ?? props.testID}
        eventProps={props.eventProps}
        accessibilityRole="button"
        accessibilityLabel={props.accessibilityLabel}
        aria-expanded={isExpanded}
        style={[theme.style('flex-row items-center gap-3 px-4 py-3 min-h-14'), props.titleStyle]}
      >
        <Text
          textWithoutTranslation={title ?? (titleTextKey ? t(titleTextKey, titleArgs) : '')}
          type="subhead-3"
          style={theme.style('flex-1 font-timelessSans-GroteskSemibold')}
        />
        {props.rightElement}
        <Animated.View style={turned}>
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </Animated.View>
      </Pressable>
      {isExpanded && (
        <Animated.View entering={enableAnimation ? FadeIn : undefined}>
          <View style={theme.style('px-4 pb-4')}>{props.children}</View>
        </Animated.View>
      )}
    </Animated.View>
  );
}
