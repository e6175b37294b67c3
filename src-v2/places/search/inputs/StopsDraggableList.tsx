/*
 * Lays out the stops as rows that can be reordered by dragging a grip, or by a press or a screen
 * reader action. Both ways end in `onMove`; the rows don't reorder themselves but show the order
 * in which the stops come back as props. While a row is dragged, a shared value moves it, and only
 * the drop reports to the parent. What stands in a row is up to `children`, which also has to
 * place the handle.
 */
import type { ReactNode } from 'react';
import { type AccessibilityActionEvent, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { runOnJS, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { LocationObject } from '@/app/session/places';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { pressWithoutFinger } from '@/platform/keyboard-focus/press-without-finger';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { placesLabels as labels } from '../../places-labels';

type Stop = LocationObject | null;

interface StopsDraggableListProps {
  stops: readonly Stop[];
  onMove(from: number, to: number): void;
  /** Draws one stop; the handle says which one it is, and with several moves it. */
  children(stop: Stop, index: number, handle: ReactNode): ReactNode;
}

/**
 * Turns the distance of a drag into a number of rows, so rows must really be this high and follow
 * each other without a gap.
 */
const ROW_HEIGHT = 52;

interface RowProps extends StopsDraggableListProps {
  index: number;
}

/** Moves a stop by one place, for those who can't drag it: a press leads down, at the end up. */
function useMovesWithoutFinger({ stops, index, onMove }: Omit<RowProps, 'children'>) {
  const t = useTranslate();
  // A stop without a title goes by its number, counted from 1: an empty stop at index 1 is called
  // "2".
  const name = stops[index]?.title || String(index + 1);
  const [up, down] = [t(labels.MoveStopUp, [name]), t(labels.MoveStopDown, [name])];
  const [hasAbove, hasBelow] = [index > 0, index < stops.length - 1];
  const move = (to: number) => {
    onMove(index, to);
    screenReader.announce(t(labels.StopMovedTo, [name, String(to + 1)]));
  };
  // With a single stop this would lead to index -1, so the result of this hook may be used only
  // where there are at least two.
  const press = () => move(hasBelow ? index + 1 : index - 1);
  return {
    accessible: true,
    accessibilityRole: 'button' as const,
    accessibilityLabel: hasBelow ? down : up,
    ...pressWithoutFinger(press),
    accessibilityActions: [
      { name: 'activate' },
      ...(hasAbove ? [{ name: 'up', label: up }] : []),
      ...(hasBelow ? [{ name: 'down', label: down }] : []),
    ],
    // Both 'activate' and 'down' end in `press`. That fits 'down' because it is offered only where
    // a row follows, and there `press` leads down.
    onAccessibilityAction: ({ nativeEvent }: AccessibilityActionEvent) =>
      nativeEvent.actionName === 'up' ? move(index - 1) : press(),
  };
}

function Row({ stops, index, onMove, children }: RowProps) {
  const theme = useTheme();
  const offset = useSharedValue(0);
  const last = stops.length - 1;
  // Called for a single stop too, since hooks must run on every render; the result is then left
  // unused.
  const withoutFinger = useMovesWithoutFinger({ stops, index, onMove });

  // Keeps the target within the list and ignores a drop on the row's own place, so that a small
  // slip of the finger doesn't count as a change.
  const drop = (rows: number) => {
    const to = Math.min(last, Math.max(0, index + rows));
    if (to !== index) onMove(index, to);
  };
  const drag = Gesture.Pan()
    .onUpdate(({ translationY }) => {
      // The row can't leave the list: the middle one of three stops moves between -52 and 52, the
      // first between 0 and 104.
      offset.set(Math.min((last - index) * ROW_HEIGHT, Math.max(-index * ROW_HEIGHT, translationY)));
    })
    .onEnd(() => {
      // Rounds to the nearest row: 70 / 52 is about 1.35 and moves by one, 80 / 52 is about 1.54
      // and moves by two. The offset has to be read before the next line sends it back to 0.
      // Gesture callbacks run on the UI thread, so `drop` is reached through `runOnJS`.
      runOnJS(drop)(Math.round(offset.get() / ROW_HEIGHT));
      offset.set(withTiming(0, { duration: 120 }));
    });
  // A row that is off its place is raised, so that it passes over its neighbours and not beneath
  // them.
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
        <View
          {...withoutFinger}
          testID={`drag-stop-${index}`}
          style={theme.style('w-8 h-12 items-center justify-center')}
        >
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
