/*
 * Shows a row of thumbs per leg of a journey, under a heading that opens and closes the list.
 * Neither component keeps state: the fold and the choices come from the parent's draft, and
 * presses go back to it as DraftAction values through mpDispatch. Closing the list unmounts its
 * rows, but the choices survive because they live in the draft.
 */
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { ModeIcon } from '../modes/ModeIcon';
import { MODES } from '../modes/modes';
import type { DraftAction, JourneyItem, TravelModeRate } from './feedback-form';
import { feedbackTexts as texts } from './feedback-texts';
import { YesOrNo } from './YesOrNo';

interface LegRatingProps {
  travelModeRate: TravelModeRate;
  editable: boolean;
  /**
   * Must lead to the reducer that produces travelModeRate, or a pressed thumb won't stay filled.
   */
  mpDispatch(action: DraftAction): void;
}

function RateTravelMode({
  item: { legOrder, transitMode, count },
  travelModeRate,
  editable,
  mpDispatch,
}: LegRatingProps & { item: JourneyItem }) {
  const t = useTranslate();
  const theme = useTheme();
  // The number is there only when several legs share a mode: a label of "Bus" with count 2 gives
  // "Bus 2", and without a count filter(Boolean) leaves plain "Bus", with no trailing space.
  const mode = [t(MODES[transitMode].label), count].filter(Boolean).join(' ');
  return (
    <Animated.View
      entering={FadeIn.delay(100)}
      role="group"
      accessibilityLabel={t(texts.RateExperienceForRide, [mode])}
      style={theme.style('flex-row items-center gap-3')}
    >
      <ModeIcon type={transitMode} color={theme.muted} />
      <Text textKey={texts.TransitModeRide} args={[mode]} type="body-1" style={theme.style('flex-1')} />
      <YesOrNo
        id="leg-thumbs"
        choice={travelModeRate[legOrder]}
        mode={mode}
        editable={editable}
        onChoose={isGoodExperience => mpDispatch({ type: 'RATE_TRAVEL_MODE', legOrder, isGoodExperience })}
      />
    </Animated.View>
  );
}

/** Thumbs for each leg, under a heading that folds them away. */
export function Accordion({
  accordionState,
  journeyItems,
  ...rating
}: LegRatingProps & { accordionState: boolean; journeyItems: readonly JourneyItem[] }) {
  // The rest props in rating hold travelModeRate, editable and mpDispatch, and are handed on whole
  // to the rows. While editable is false the heading is disabled too, so the list can't be folded
  // during a submission.
  const theme = useTheme();
  return (
    <View style={theme.style('rounded-2xl border border-line')}>
      <Pressable
        testID="rate-travel-modes"
        eventName="rate-travel-modes"
        accessibilityRole="button"
        aria-expanded={accordionState}
        disabled={!rating.editable}
        onPress={() => rating.mpDispatch({ type: 'ACCORDION_TOGGLE', state: !accordionState })}
        style={theme.style('flex-row items-center justify-between px-4 h-12')}
      >
        <Text textKey={texts.RateYourTravelModes} type="callout-2" />
        <View style={accordionState && { transform: [{ rotate: '180deg' }] }}>
          <LineIcon name="chevron-down" size={20} color={theme.muted} />
        </View>
      </Pressable>
      {accordionState && (
        <Animated.View entering={FadeIn} exiting={FadeOut} style={theme.style('gap-2 px-4 pb-3')}>
          {journeyItems.map(item => (
            <RateTravelMode key={item.legOrder} item={item} {...rating} />
          ))}
        </Animated.View>
      )}
    </View>
  );
}
