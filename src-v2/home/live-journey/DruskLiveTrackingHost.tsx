/*
 * Floats the card over the home screen for as long as `useLiveJourneyCard` returns a way to the
 * journey. Once it returns nothing, the view leaves the tree and slides out.
 */
import Animated, { LinearTransition, SlideInDown, SlideOutDown } from 'react-native-reanimated';
import { LiveTrackingCard } from './LiveTrackingCard';
import { CARD_BOTTOM } from './room-above-tabs';
import { useLiveJourneyCard } from './use-live-journey-card';

const CARD_SIDE_INSET = 24;

/**
 * Both motions share one spring, so that the card enters and shifts with the same feel.
 */
const spring = <Motion extends typeof SlideInDown | typeof LinearTransition>(motion: Motion) =>
  motion.springify().damping(28).stiffness(240).mass(1);

/** The card of the journey under way, above the tabs. */
export function DruskLiveTrackingHost() {
  const card = useLiveJourneyCard();
  if (!card) return null;
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={spring(SlideInDown)}
      exiting={SlideOutDown}
      layout={spring(LinearTransition)}
      style={{
        position: 'absolute',
        bottom: CARD_BOTTOM,
        left: CARD_SIDE_INSET,
        right: CARD_SIDE_INSET,
      }}
    >
      <LiveTrackingCard onPress={card.onPress} testIdPrefix="drusk_live_tracking" />
    </Animated.View>
  );
}
