/*
 * Draws a card with a title row that opens and closes the body below it. One piece of local state
 * decides whether the body is mounted, which way the chevron points and what screen readers are
 * told. The parent can set how that state starts but isn't told when it changes.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import Animated, { FadeIn, LinearTransition, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useTranslate } from '@/i18n/translate';
import { LineIcon } from '../icons/LineIcon';
import { Pressable } from '../press/pressables';
import { Text } from '../text/Text';
import { useTheme } from '../theme/theme';
import { cardShadow } from './card-shadow';

interface CollapsibleCardProps {
  title: string;
  /**
   * Mounted only while the card is open, so any state kept inside is lost on closing.
   */
  children?: ReactNode;
  /**
   * Read on the first render only. Changing it later neither opens nor closes the card.
   */
  initiallyExpanded?: boolean;
  /** Stands before the chevron. */
  rightElement?: ReactNode;
  /**
   * Without one, the title loses its white space and capitals and gets a suffix: "Fare Details"
   * gives "faredetails-toggle". A translated title therefore gives another id in each language.
   */
  testID?: string;
}

/** A card that shows its body on demand. */
export function CollapsibleCard({
  title,
  children,
  initiallyExpanded = false,
  rightElement,
  testID = `${title.replace(/\s/g, '').toLowerCase()}-toggle`,
}: CollapsibleCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const [isExpanded, setIsExpanded] = useState(initiallyExpanded);
  const turned = useAnimatedStyle(() => ({
    transform: [{ rotate: withTiming(isExpanded ? '180deg' : '0deg') }],
  }));
  return (
    <Animated.View
      layout={LinearTransition}
      style={[theme.style('rounded-2xl bg-surface overflow-hidden'), cardShadow]}
    >
      <Pressable
        onPress={() => setIsExpanded(!isExpanded)}
        testID={testID}
        eventName="collapsible-card-toggle"
        eventProps={{ testID, title }}
        accessibilityRole="button"
        accessibilityLabel={t('NamedButton', [title])}
        aria-expanded={isExpanded}
        style={theme.style('flex-row items-center gap-3 px-4 min-h-14')}
      >
        <Text
          textWithoutTranslation={title}
          type="subhead-3"
          style={theme.style('flex-1 font-timelessSans-GroteskSemibold')}
        />
        {rightElement}
        <Animated.View style={turned}>
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </Animated.View>
      </Pressable>
      {isExpanded && (
        <Animated.View entering={FadeIn}>
          <View style={theme.style('px-4 pb-4')}>{children}</View>
        </Animated.View>
      )}
    </Animated.View>
  );
}
