/*
 * Sums up one journey in a card with two separate press areas: the wide one calls the handler that
 * the parent gave, the chevron only unfolds the legs. Whether the card is chosen is the parent's
 * state and arrives as a prop; whether it is unfolded is the card's own. The chosen state drives a
 * spring, which fades an outline in over the plain border. The journey's time is shown once,
 * either in the chain of modes or beside the walking distance, by the same feature flags that
 * TransitSegment reads.
 */
import { useState } from 'react';
import { View } from 'react-native';
import Animated, {
  interpolate,
  useAnimatedStyle,
  useDerivedValue,
  withSpring,
} from 'react-native-reanimated';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { getWalkingDistanceText } from '../../journey/journey-distances';
import { ModeTile } from '../../modes/ModeIcon';
import { getTransitType, MODES } from '../../modes/modes';
import { optionTexts as texts } from './option-texts';
import { TransitSegment, useIsDurationInChain } from './TransitSegment';

/**
 * These values make an underdamped spring: 10 / (2 × √(100 × 1)) = 0.5 of critical damping. It
 * overshoots its target before it settles, which is why the opacity below is clamped.
 */
const SELECTING = { damping: 10, mass: 1, stiffness: 100 };
/**
 * An absolute child is placed inside its parent's border. Moving each edge out by 2 lays the
 * outline exactly over the card's own border of width 2.
 */
const OVER_BORDER = { top: -2, right: -2, bottom: -2, left: -2 };

interface PublicTransportCardProps {
  /**
   * Undefined and false differ: false makes the card an unchecked radio button, undefined makes it
   * a plain button.
   */
  journey: JourneyData;
  /** Given where the card is one of several to choose from; without it, a press opens the journey. */
  isSelected?: boolean;
  handleOnPress(): void;
}

/**
 * Lists the legs in the order given, each with its mode. A missing duration counts as 0, and times
 * under 30 seconds are left out: a leg of 29 seconds shows its mode alone, one of 30 shows its
 * time too.
 */
function LegTimes({ journey }: { journey: JourneyData }) {
  const theme = useTheme();
  return (
    <View style={theme.style('gap-2 mx-3 py-3 border-t border-fill')}>
      {journey.journeyLegs.map(({ journeyLegOrder, journeyMode, duration = 0 }) => {
        // The leg's mode is mapped to a display type first, since both the tile and the label in
        // MODES are looked up by that type.
        const type = getTransitType(journeyMode);
        return (
          <View key={journeyLegOrder} style={theme.style('flex-row items-center gap-2')}>
            <ModeTile type={type} size={24} />
            <Text textKey={MODES[type].label} type="body-1" style={theme.style('flex-1')} />
            {duration >= 30 && (
              <Text
                textWithoutTranslation={formatTimeFromSeconds(duration, true)}
                type="body-4"
                tone="muted"
              />
            )}
          </View>
        );
      })}
    </View>
  );
}

/** A journey in brief: its modes, its time and its fare. The chevron unfolds its legs. */
export function PublicTransportCard({ journey, isSelected, handleOnPress }: PublicTransportCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Kept per card. The lists key their cards by journey id, so an unfolded card stays unfolded
  // when sorting moves it.
  const [isExpanded, setIsExpanded] = useState(false);
  const types = journey.journeyLegs.map(leg => getTransitType(leg.journeyMode));
  const duration = formatTimeFromSeconds(journey.duration, true);
  const walking = getWalkingDistanceText(journey.journeyLegs);
  // Must match what TransitSegment decides, or the time would appear twice or not at all. Sharing
  // the hook ensures that.
  const isDurationInChain = useIsDurationInChain();
  // An undefined isSelected counts as 0, so a card outside a choice never gets the outline.
  const selection = useDerivedValue(() => withSpring(isSelected ? 1 : 0, SELECTING));
  // The outline stays mounted and only its opacity changes, so it can fade out as well as in. A
  // spring value of 1.1 still gives an opacity of 1.
  const outlined = useAnimatedStyle(() => ({
    opacity: interpolate(selection.get(), [0, 1], [0, 1], 'clamp'),
  }));
  // The fare is the maximum, or the minimum where the maximum is 0 or missing: 15 and 10 give 15,
  // 0 and 10 give 10. The outline ignores touches, as it covers the whole card. The two press
  // areas are siblings, so unfolding the legs doesn't also choose the journey.
  return (
    <View style={theme.style('rounded-2xl border-2 border-fill', isSelected ? 'bg-page' : 'bg-surface')}>
      <Animated.View
        pointerEvents="none"
        style={[theme.style('absolute rounded-2xl border-2 border-primary'), OVER_BORDER, outlined]}
      />
      <View style={theme.style('flex-row')}>
        <Pressable
          testID="public-transport-card"
          eventName="public-transport-card"
          accessibilityRole={isSelected === undefined ? 'button' : 'radio'}
          aria-checked={isSelected}
          onPress={handleOnPress}
          style={[theme.style('flex-1 min-h-19 justify-center gap-1 py-3'), { paddingStart: 12 }]}
        >
          <View style={theme.style('flex-row items-center gap-2')}>
            <TransitSegment journey={types} duration={duration} />
            <Text
              textWithoutTranslation={formatInOwnCurrency(journey.totalMaxFare || journey.totalMinFare)}
              type="subhead-800"
            />
          </View>
          <Text
            textWithoutTranslation={isDurationInChain ? walking : `${duration} · ${walking}`}
            type="body-4"
            tone="muted"
          />
        </Pressable>
        <Pressable
          testID="public-transport-expand"
          eventName="public-transport-expand"
          accessibilityRole="button"
          aria-expanded={isExpanded}
          accessibilityLabel={t(isExpanded ? texts.HideJourneyLegs : texts.ShowJourneyLegs)}
          onPress={() => setIsExpanded(!isExpanded)}
          style={[
            theme.style('w-11 items-center justify-center'),
            isExpanded && { transform: [{ scaleY: -1 }] },
          ]}
        >
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </Pressable>
      </View>
      {isExpanded && <LegTimes journey={journey} />}
    </View>
  );
}
