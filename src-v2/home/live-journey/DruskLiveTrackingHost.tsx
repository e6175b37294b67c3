import Animated, {
  FadeIn,
  FadeOut,
  LinearTransition,
  SlideInDown,
  SlideOutDown,
} from 'react-native-reanimated';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { NEARBY_BUSES_TUTORIAL_SCRIM } from '../tutorial/spotlight';
import { CARD_RADIUS, LiveTrackingCard } from './LiveTrackingCard';
import { useLiveJourneyCard } from './use-live-journey-card';

const CARD_SIDE_INSET = 24;
/** How far the card floats above the tab bar. */
export const CARD_TAB_BAR_GAP = 12;

const spring = <Motion extends typeof SlideInDown | typeof LinearTransition>(motion: Motion) =>
  motion.springify().damping(28).stiffness(240).mass(1);

interface DruskLiveTrackingHostProps {
  /** The distance from the bottom of the screen. */
  bottom: number;
  /** Dims the card together with the screen around it. */
  isDimmed?: boolean;
}

/** The card of the journey under way, above the tabs. A ride under way has a pill of its own. */
export function DruskLiveTrackingHost({ bottom, isDimmed = false }: DruskLiveTrackingHostProps) {
  const card = useLiveJourneyCard();
  const hasRide = useAppSelector(selectActiveBookingIds).length > 0;
  if (!card || hasRide) return null;
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={spring(SlideInDown)}
      exiting={SlideOutDown}
      layout={spring(LinearTransition)}
      style={{ position: 'absolute', bottom, left: CARD_SIDE_INSET, right: CARD_SIDE_INSET }}
    >
      <LiveTrackingCard onPress={card.onPress} testIdPrefix="drusk_live_tracking" />
      {isDimmed && (
        <Animated.View
          entering={FadeIn.duration(250)}
          exiting={FadeOut.duration(200)}
          style={{
            position: 'absolute',
            inset: 0,
            borderRadius: CARD_RADIUS,
            backgroundColor: NEARBY_BUSES_TUTORIAL_SCRIM,
            pointerEvents: 'none',
          }}
        />
      )}
    </Animated.View>
  );
}
