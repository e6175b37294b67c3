import { View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { FeedbackContent } from './cards/FeedbackContent';
import type { Placement } from './choose-question';
import { useFeedback } from './use-feedback';

const MAP_CARD_GAP = 8;
const POPUP_BACKDROP_GRADIENT = ['transparent', 'rgba(0, 0, 0, 0.65)'];

export const FeedbackSlot = ({ slot }: { slot: Placement }) => <FeedbackContent vm={useFeedback({ slot })} />;

/** Open for as long as it has content. Closing it skips its question. */
export function FeedbackPopup() {
  const vm = useFeedback({ slot: 'POPUP' });
  const { bottom } = useSafeAreaInsets();
  const { asked, acknowledgement, onDismissAcknowledgement } = vm;
  if (!asked && !acknowledgement) return null;
  const onPopupClosed = asked?.onSkip ?? onDismissAcknowledgement;
  return (
    <ShownSheet
      // Each question, and the thanks, gets a new sheet, as one that the rider has closed stays closed.
      key={asked?.question.questionId}
      stackBehavior="push"
      showHandle={false}
      isScrollable={false}
      backgroundColor="transparent"
      backdropGradient={POPUP_BACKDROP_GRADIENT}
      onClose={onPopupClosed}
    >
      <View testID="ride_feedback_popup" style={{ padding: 12, paddingBottom: bottom }}>
        <FeedbackContent vm={vm} />
      </View>
    </ShownSheet>
  );
}

interface MapFeedbackSlotProps {
  /** The distance from the top of the safe area. */
  top: number;
  /** The height of a card above this one, which moves this one down. */
  pushedDownBy?: SharedValue<number>;
}

/** The slot that floats over a map. @public No screen has it. */
export function MapFeedbackSlot({ top, pushedDownBy }: MapFeedbackSlotProps) {
  const safeTop = useSafeAreaInsets().top;
  const placed = useAnimatedStyle(() => {
    const push = pushedDownBy?.get() ?? 0;
    return { top: withTiming(safeTop + top + (push > 0 ? push + MAP_CARD_GAP : 0), { duration: 200 }) };
  });
  return (
    <Animated.View pointerEvents="box-none" style={[{ position: 'absolute', left: 12, right: 12 }, placed]}>
      <FeedbackSlot slot="ON_MAP" />
    </Animated.View>
  );
}
