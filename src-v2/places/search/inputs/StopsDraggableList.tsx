import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { runOnJS, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';

type Stop = LocationObject | null;

interface StopsDraggableListProps {
  stops: readonly Stop[];
  onMove(from: number, to: number): void;
  /** Draws one stop; the handle says which one it is, and with several moves it. */
  children(stop: Stop, index: number, handle: ReactNode): ReactNode;
}

const ROW_HEIGHT = 52;

interface RowProps extends StopsDraggableListProps {
  index: number;
}

function Row({ stops, index, onMove, children }: RowProps) {
  const theme = useTheme();
  const offset = useSharedValue(0);
  const last = stops.length - 1;

  const drop = (rows: number) => {
    const to = Math.min(last, Math.max(0, index + rows));
    if (to !== index) onMove(index, to);
  };
  const drag = Gesture.Pan()
    .onUpdate(({ translationY }) => {
      offset.set(Math.min((last - index) * ROW_HEIGHT, Math.max(-index * ROW_HEIGHT, translationY)));
    })
    .onEnd(() => {
      runOnJS(drop)(Math.round(offset.get() / ROW_HEIGHT));
      offset.set(withTiming(0, { duration: 120 }));
    });
  const dragged = useAnimatedStyle(() => ({
    transform: [{ translateY: offset.get() }],
    zIndex: offset.get() === 0 ? 0 : 1,
  }));

  const handle =
    last === 0 ? (
      <View style={theme.style('w-8 items-center')}>
        <View style={theme.style('w-3 h-3 rounded-sm bg-inverse')} />
      </View>
    ) : (
      <GestureDetector gesture={drag}>
        <View testID={`drag-stop-${index}`} style={theme.style('w-8 h-12 items-center justify-center')}>
          <LineIcon name="grip" size={20} color={theme.faint} />
        </View>
      </GestureDetector>
    );
  return (
    <Animated.View style={[theme.style('flex-row items-center bg-surface'), { height: ROW_HEIGHT }, dragged]}>
      {children(stops[index] ?? null, index, handle)}
    </Animated.View>
  );
}

/** The stops of the ride; the rider can drag them into another order. */
export const StopsDraggableList = ({ stops, onMove, children }: StopsDraggableListProps) =>
  stops.map((_, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a stop is its place in the ride
    <Row key={index} stops={stops} index={index} onMove={onMove}>
      {children}
    </Row>
  ));
