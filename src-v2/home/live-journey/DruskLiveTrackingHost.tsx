import Animated, { LinearTransition, SlideInDown, SlideOutDown } from 'react-native-reanimated';
import { useAppSelector } from '@/app/store/hooks';
import { selectRidesUnderWay } from '@/booking/rides';
import { PILL_ROOM } from '@/ride/trip/pill/pill-shape';
import { LiveTrackingCard } from './LiveTrackingCard';
import { useLiveJourneyCard } from './use-live-journey-card';

const CARD_SIDE_INSET = 24;
/** How far the card floats above the tab bar. */
export const CARD_TAB_BAR_GAP = 12;

const spring = <Motion extends typeof SlideInDown | typeof LinearTransition>(motion: Motion) =>
  motion.springify().damping(28).stiffness(240).mass(1);

interface DruskLiveTrackingHostProps {
  /** The distance from the bottom of the screen. */
  bottom: number;
}

/** The card of the journey under way, above the tabs, and above the pill of a ride. */
export function DruskLiveTrackingHost({ bottom }: DruskLiveTrackingHostProps) {
  const card = useLiveJourneyCard();
  const hasRide = useAppSelector(state => selectRidesUnderWay(state).length > 0);
  if (!card) return null;
  return (
    <Animated.View
      pointerEvents="box-none"
      entering={spring(SlideInDown)}
      exiting={SlideOutDown}
      layout={spring(LinearTransition)}
      style={{
        position: 'absolute',
        bottom: bottom + (hasRide ? PILL_ROOM : 0),
        left: CARD_SIDE_INSET,
        right: CARD_SIDE_INSET,
      }}
    >
      <LiveTrackingCard onPress={card.onPress} testIdPrefix="drusk_live_tracking" />
    </Animated.View>
  );
}
