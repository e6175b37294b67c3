/*
 * Draws two pills, one for the rider's own place and one for the suggested walk, and beside them a
 * button to see more walks if there are any. The choice is held by the parent: `applied` decides
 * which pill is selected, and presses only call back. The pills scroll sideways, while the button
 * stays outside the scrolled part and so remains in view.
 */
import { ScrollView } from 'react-native';
import Animated, { FadeOut, useReducedMotion } from 'react-native-reanimated';
import { LineIcon } from '@/design/icons/LineIcon';
import { useMountEnterStyle } from '@/design/motion/use-mount-enter-style';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { Segment } from './Segment';
import { WalkingFigure } from './WalkingFigure';
import type { WalkKind } from './walk-options';

export interface SuggestedPickupToggleProps {
  /**
   * True selects the walk's pill, false the rider's own. A press that the parent refuses therefore
   * leaves the selection as it was.
   */
  applied: boolean;
  originalLabel: string;
  /**
   * A walk at the drop shows a pin on the own place, any other kind the locate icon.
   */
  originalKind: WalkKind;
  chooseLabel: string;
  /**
   * The saving is read out after it, as in "Walk 200 m, Save 20". A missing saving is filtered
   * out, so no stray comma is left.
   */
  chooseAccessibilityLabel: string;
  /**
   * Without it the walk's pill has no footnote and no coins fall.
   */
  savingText?: string;
  onSelectOriginal(): void;
  onSelectSuggested(): void;
  /** Given when there are several walks to choose from. */
  onViewAll?(): void;
  /**
   * Needed in any case, but drawn only together with `onViewAll`.
   */
  viewAllLabel: string;
}

/** The choice between the rider's own place and a walk. */
export function SuggestedPickupToggle(toggle: SuggestedPickupToggleProps) {
  const { applied, originalLabel, originalKind, savingText, onViewAll } = toggle;
  const theme = useTheme();
  // The system's setting for reduced motion stops both the walking figure and the coins.
  const isMoving = !useReducedMotion();
  // Goes on the inner view, while the fade on leaving belongs to the outer one, so the two don't
  // style the same view.
  const entering = useMountEnterStyle({ delay: 50 });
  return (
    <Animated.View testID="suggested_pickup_toggle" exiting={FadeOut.duration(100)}>
      <Animated.View style={[theme.style('flex-row items-center gap-2 px-4 pb-2'), entering]}>
        <ScrollView
          accessibilityRole="tablist"
          horizontal
          showsHorizontalScrollIndicator={false}
          contentContainerStyle={{ gap: 6 }}
        >
          <Segment
            testID="suggested_pickup_segment_original"
            selected={!applied}
            renderIcon={color => (
              <LineIcon name={originalKind === 'drop' ? 'pin' : 'locate'} size={13} color={color} />
            )}
            label={originalLabel}
            accessibilityLabel={originalLabel}
            onPress={toggle.onSelectOriginal}
          />
          <Segment
            testID="suggested_pickup_segment_suggested"
            selected={applied}
            renderIcon={color => <WalkingFigure color={color} animate={isMoving} />}
            label={toggle.chooseLabel}
            footnote={savingText}
            coinRain={!applied && !!savingText && isMoving}
            accessibilityLabel={[toggle.chooseAccessibilityLabel, savingText].filter(Boolean).join(', ')}
            onPress={toggle.onSelectSuggested}
          />
        </ScrollView>
        {onViewAll && (
          <Pressable
            testID="suggested_pickup_view_all"
            eventName="suggested_pickup_view_all"
            accessibilityRole="button"
            hitSlop={12}
            onPress={onViewAll}
            style={theme.style('flex-row items-center min-h-[34px]')}
          >
            <Text textWithoutTranslation={toggle.viewAllLabel} type="body-6" tone="info" numberOfLines={1} />
            <LineIcon name="chevron-right" size={12} color={theme.info} />
          </Pressable>
        )}
      </Animated.View>
    </Animated.View>
  );
}
