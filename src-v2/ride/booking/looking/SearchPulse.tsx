import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import type { LatLngV2 } from '@/app/session/places';
import { useAppSelector } from '@/app/store/hooks';
import { useEndless } from '@/design/motion/use-endless';
import { distanceMetres, fromLatLng } from '@/maps/geometry/spherical-geometry';
import { selectCurrentRegion, selectMapIsMoved } from '@/maps/map-slice';

const SIZE = 220;
const ROUND_MS = 3600;
const FADE_MS = 200;
const AT_PICKUP_METRES = 50;
const PICKUP_GREEN = '#12A150';

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE },
  ring: {
    position: 'absolute',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    borderWidth: 1.5,
    borderColor: PICKUP_GREEN,
    backgroundColor: `${PICKUP_GREEN}1F`,
  },
});

function Ring({ delay }: { delay: number }) {
  const way = useEndless(0, () => {
    const grow = withTiming(1, { duration: ROUND_MS, easing: Easing.out(Easing.quad) });
    return withDelay(delay, withRepeat(grow, -1, false, undefined, ReduceMotion.System));
  });
  const look = useAnimatedStyle(() => ({
    opacity: way.get() === 0 ? 0 : 1 - way.get(),
    transform: [{ scale: 0.12 + 0.88 * way.get() }],
  }));
  return <Animated.View style={[styles.ring, look]} />;
}

interface SearchPulseProps {
  mapId: string;
  pickup: LatLngV2;
}

/**
 * Spreads from the pickup while drivers are asked. It lies over the middle of the map, and
 * shows only while the pickup rests there: on the map itself, a phone would have to copy it
 * anew for each step of the movement.
 */
export function SearchPulse({ mapId, pickup }: SearchPulseProps) {
  const isAtPickup = useAppSelector(
    state =>
      !selectMapIsMoved(state, mapId) &&
      distanceMetres(fromLatLng(selectCurrentRegion(state, mapId).region), fromLatLng(pickup)) <
        AT_PICKUP_METRES,
  );
  const look = useAnimatedStyle(() => ({ opacity: withTiming(isAtPickup ? 1 : 0, { duration: FADE_MS }) }));
  return (
    <Animated.View style={[styles.box, look]}>
      <Ring delay={0} />
      <Ring delay={ROUND_MS / 2} />
    </Animated.View>
  );
}
