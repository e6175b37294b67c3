/*
 * Draws one route option as a selectable chip with its chain of vehicles and arrival time, and a
 * shimmer of the same size to hold its place. The chip builds one spoken label from the option's
 * number, vehicles and arrival, so a screen reader hears a sentence instead of separate icons. It
 * holds no selection state: isSelected comes in and presses go out through onPress.
 */
import { View } from 'react-native';
import type { JourneyData } from '@/api/entities/transit/transit-options';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { getTranslationString, useTextFrom, useTranslate } from '@/i18n/translate';
import { ModeChain } from '../../modes/ModeChain';
import { getTransitType, MODES, type TransitType } from '../../modes/modes';

const chipTexts = defineTexts({
  RouteOptionNumbered: 'Route Option {0}',
  RouteOptionLoading: 'Route Option {0}, loading',
  RouteOptionThen: ' then ',
  RouteOptionEta: 'ETA {0}',
  RouteOptionHint: 'Double tap to select this route',
});

const JOURNEY_OPTION_ACCESSIBILITY_HINT = chipTexts.RouteOptionHint;
/**
 * Used by the chip and its shimmer alike, so the row keeps its height when the options arrive.
 */
const HEIGHT = 75;
const RADIUS = 24;

/** "Route Option 2, walk then metro then bus, ETA 10:45 AM" */
function buildJourneyOptionAccessibilityLabel(
  optionNumber: number,
  types: readonly TransitType[],
  etaTime?: string,
) {
  const words = types.map(type => getTranslationString(MODES[type].label).toLowerCase());
  // A missing arrival or an empty chain of vehicles is filtered out, which avoids a stray comma.
  // Option 2 with walk and bus but no arrival reads "Route Option 2, walk then bus".
  return [
    getTranslationString(chipTexts.RouteOptionNumbered, [optionNumber]),
    words.join(getTranslationString(chipTexts.RouteOptionThen)),
    etaTime && getTranslationString(chipTexts.RouteOptionEta, [etaTime]),
  ]
    .filter(Boolean)
    .join(', ');
}

export interface JourneyOptionChipProps {
  journey: Pick<JourneyData, 'journeyId' | 'modes'>;
  /**
   * Already formatted for display. Without it, both the line under the icons and its part of the
   * label are left out.
   */
  etaTime?: string;
  isSelected: boolean;
  onPress(): void;
  /** The vehicles as the journey's legs name them, once those are known. */
  overrideTransitTypes?: readonly TransitType[];
  /**
   * Counted from 1, as it is read out to the rider.
   */
  optionNumber?: number;
}

export function JourneyOptionChip({
  journey,
  etaTime,
  isSelected,
  onPress,
  overrideTransitTypes,
  optionNumber = 1,
}: JourneyOptionChipProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { journeyId, modes } = journey;
  // The legs' own vehicles win over the modes listed in the search result. Only a missing list
  // falls back; an empty one is used as it is.
  const types = overrideTransitTypes ?? modes.map(getTransitType);
  const label = useTextFrom(() => buildJourneyOptionAccessibilityLabel(optionNumber, types, etaTime));
  // Names both a text tone and a colour of the theme, so the icons and the arrival time always
  // match.
  const tone = isSelected ? 'onPrimary' : 'text';
  return (
    <Pressable
      onPress={onPress}
      testID={`journey-option-chip-${journeyId}`}
      eventName="journey-option-chip"
      eventProps={{ journeyId }}
      accessibilityRole="radio"
      aria-checked={isSelected}
      accessibilityLabel={label}
      accessibilityHint={t(JOURNEY_OPTION_ACCESSIBILITY_HINT)}
      style={[
        theme.style(
          'items-center justify-center gap-1.5 px-4 border',
          isSelected ? 'bg-primary border-primary' : 'bg-surface border-line',
        ),
        { height: HEIGHT, borderRadius: RADIUS },
      ]}
    >
      <ModeChain types={types} size={20} color={theme[tone]} />
      {etaTime && <Text textKey={chipTexts.RouteOptionEta} args={[etaTime]} type="body-7" tone={tone} />}
    </Pressable>
  );
}

/**
 * Announced as a disabled button with its number, so a screen reader can tell the loading options
 * apart.
 */
export function JourneyOptionChipShimmer({ optionNumber }: { optionNumber: number }) {
  const t = useTranslate();
  return (
    <View
      accessible
      role="button"
      aria-disabled
      accessibilityLabel={t(chipTexts.RouteOptionLoading, [optionNumber])}
      testID={`journey-option-chip-loading-${optionNumber}`}
    >
      <Shimmer width={136} height={HEIGHT} borderRadius={RADIUS} />
    </View>
  );
}
