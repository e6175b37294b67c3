/*
 * Draws a slider whose thumb can be moved by drag, tap, arrow key or accessibility action. All
 * four ways end in select, which works with indexes into the stops and reports the stop's value
 * through onSelectValue. The chosen position isn't stored here: it is worked out from the draft on
 * each render. The only local state is the measured width of the track, which turns indexes into
 * pixels and back.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { scaleStops } from '../answer-question';
import type { AskedQuestion } from '../use-feedback';
import { GradientView, QuestionHead, SubmitButton } from './card-pieces';
import { DESIGN } from './question-look';
import { AvatarWithHearts } from './question-pictures';

/**
 * The thumb's diameter. Half of it is also the margin at each end of the track, so that the thumb
 * never sticks out.
 */
const THUMB = 28;
const arrowKeys: Partial<Record<string, number>> = {
  ArrowLeft: -1,
  ArrowDown: -1,
  ArrowRight: 1,
  ArrowUp: 1,
};

/** A slider over the stops of a scale. Until one is chosen its thumb rests in the middle. */
export function ScaleCard(asked: AskedQuestion) {
  const { question, draft, onSelectValue } = asked;
  const { minLabel, maxLabel } = question.inputConfig ?? {};
  // Zero until onLayout reports the track's width. Ticks and thumb aren't drawn before that, since
  // their places depend on it.
  const [width, setWidth] = useState(0);
  const stops = scaleStops(question.inputConfig);
  const last = stops.length - 1;
  // NaN equals nothing, so without a value indexOf gives -1, which means that no stop is chosen.
  const chosen = stops.indexOf(draft.value ?? Number.NaN);
  // With ten stops last is 9, so the thumb rests on index 4.
  const current = chosen < 0 ? Math.floor(last / 2) : chosen;
  const run = Math.max(0, width - THUMB);
  // With a width of 328 and eleven stops, run is 300 and index 5 lies at 14 + 150 = 164, the
  // middle. The check on last avoids 0 / 0 when there is a single stop.
  const centreOf = (index: number) => THUMB / 2 + (last > 0 ? (index / last) * run : 0);

  // Indexes beyond the ends are clamped, so callers can add or subtract one freely. Without stops
  // last is -1, the lookup gives undefined and nothing is sent. A value that is already chosen
  // isn't sent again, which matters because a drag calls this for every movement.
  const select = (index: number) => {
    const stop = stops[Math.min(last, Math.max(0, index))];
    if (stop !== undefined && stop !== draft.value) onSelectValue(stop);
  };
  // The reverse of centreOf. With run 300 and last 10, a touch at x = 100 gives 86 / 300 * 10 =
  // 2.87, which rounds to index 3.
  const selectAt = ({ x }: { x: number }) => select(run > 0 ? Math.round(((x - THUMB / 2) / run) * last) : 0);
  // The tap counts only once the drag has failed. A drag starts after 6 points sideways and gives
  // up after 12 up or down, which leaves vertical movement to a scroll view around it. The
  // handlers must run on the JS thread, because they call ordinary callbacks.
  const touch = Gesture.Exclusive(
    Gesture.Pan().runOnJS(true).activeOffsetX([-6, 6]).failOffsetY([-12, 12]).onUpdate(selectAt),
    Gesture.Tap().runOnJS(true).onEnd(selectAt),
  );
  // The cast to object keeps onKeyDown from being checked against the props of View. Keys outside
  // the table do nothing.
  const keys = {
    onKeyDown: ({ key }: { key: string }) => arrowKeys[key] && select(current + arrowKeys[key]),
  } as object;

  return (
    <>
      <QuestionHead asked={asked} Picture={AvatarWithHearts} />
      <View>
        <GestureDetector gesture={touch}>
          <View
            {...keys}
            accessible
            tabIndex={0}
            testID="ride_feedback_scale"
            accessibilityRole="adjustable"
            accessibilityLabel={question.title}
            aria-valuemin={stops[0]}
            aria-valuemax={stops[last]}
            aria-valuenow={stops[current]}
            accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
            onAccessibilityAction={({ nativeEvent }) =>
              select(current + (nativeEvent.actionName === 'increment' ? 1 : -1))
            }
            onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
            style={tailwind.style('h-11 justify-center')}
          >
            <View style={tailwind.style('h-3 rounded-full overflow-hidden')}>
              <GradientView colors={DESIGN.scaleTrack} />
            </View>
            {width > 0 &&
              stops.map((stop, index) => (
                <View key={stop} style={[tick, { left: centreOf(index) - tick.width / 2 }]} />
              ))}
            {width > 0 && (
              <View style={[thumb, { left: centreOf(current) - THUMB / 2 }]}>
                <View style={grip} />
              </View>
            )}
          </View>
        </GestureDetector>
        <View style={tailwind.style('flex-row items-center gap-2')}>
          <Text
            textWithoutTranslation={minLabel}
            type="sub-body-700"
            tone="muted"
            style={tailwind.style('flex-1')}
          />
          <Text textWithoutTranslation={draft.value ?? ' '} type="callout" />
          <Text
            textWithoutTranslation={maxLabel}
            type="sub-body-700"
            tone="muted"
            style={tailwind.style('flex-1 text-right')}
          />
        </View>
      </View>
      <SubmitButton {...asked} />
    </>
  );
}

/**
 * A square of 5.657 turned by 45 degrees is a diamond about 8 across. It turns around its centre,
 * so taking off half the width still centres it on its stop.
 */
const tick = {
  position: 'absolute',
  width: 5.657,
  height: 5.657,
  backgroundColor: '#FFFFFF80',
  transform: [{ rotate: '45deg' }],
} as const;
const thumb = {
  position: 'absolute',
  width: THUMB,
  height: THUMB,
  alignItems: 'center',
  justifyContent: 'center',
  borderRadius: THUMB / 2,
  borderWidth: 2.625,
  borderColor: '#FFFFFF',
  backgroundColor: '#000000',
  boxShadow: '0 1px 4px #00000055',
} as const;
/**
 * Only the side borders are drawn, which gives two short upright lines on the thumb.
 */
const grip = { width: 6, height: 8, borderLeftWidth: 1.5, borderRightWidth: 1.5, borderColor: '#FFFFFF' };
