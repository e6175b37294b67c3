/*
 * Draws a ruler of ticks that begins shortly before now, with a bar at the current minute and
 * departure badges above. The measured width decides how many ticks fit, and the wait for the next
 * departures decides how many minutes lie between them. Badges, ticks and bar share one row width
 * and one minute scale, so a change to either has to reach MetroMarkers too.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { twoDigits } from '@/app/time/date-texts';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { getNextTwoTimes, type TimetableTime } from '../../network/departure-times';
import { MetroMarkers, minutesIntoDay, TICK_SPACING, type Tick } from './MetroMarkers';

const TICKS_BEFORE_NOW = 4;
const MAIN_EVERY = 5;
/** Room for the badges and labels that stand over the row's ends. */
const SIDE_ROOM = 22;

/** The minutes from tick to tick, so that the row shows several departures and their badges don't touch. */
function stepFor(times: readonly TimetableTime[], now: number): number {
  // Both values are waits in minutes from now. Waits of 5 and 15 give a gap of 10, too long for
  // step 1 (9) but not for step 2 (18). Without departures the wait is 0 and the step 1.
  const [next = 0, second = next] = getNextTwoTimes(times, now);
  const wait = Math.max(second - next, next);
  return [1, 2, 3].find(step => wait <= step * 9) ?? 6;
}

function ticksAround(minute: number, step: number, count: number): Tick[] {
  // Rounding down to a multiple of the step keeps ticks on round minutes: minute 601 with step 2
  // starts at (300 - 4) * 2 = 592, and main ticks fall on 600, 610 and so on.
  const first = Math.floor(minute / step) - TICKS_BEFORE_NOW;
  return Array.from({ length: count }, (_, i) => ({
    time: (first + i) * step,
    isMain: (first + i) % MAIN_EVERY === 0,
  }));
}

/** Ticks before midnight have negative minutes. */
const labelOf = (minute: number) =>
  `${twoDigits((Math.floor(minute / 60) + 24) % 24)}:${twoDigits((minute + 60) % 60)}`;

interface MiniTimeTableScheduleProps {
  times: readonly TimetableTime[];
  mode: string;
  now: number;
}

/** The time around now as a ruler with the departures on it. It only pictures what the cards say in words. */
export function MiniTimeTableSchedule({ times, mode, now }: MiniTimeTableScheduleProps) {
  const theme = useTheme();
  const [width, setWidth] = useState(0);
  const minute = minutesIntoDay(now, now);
  const step = stepFor(times, now);
  // Before the first layout the width is 0 and the count would be negative; the floor of 0 gives
  // an empty row.
  const ticks = ticksAround(minute, step, Math.max(Math.floor((width - 2 * SIDE_ROOM) / TICK_SPACING), 0));
  const rowWidth = ticks.length * TICK_SPACING;
  // Same scale as the badges: minute 601 with step 2 and 20 ticks lies at 4.5 / 19 * 260, about
  // 62. With a single tick this divides by zero, so the bar is drawn only from two ticks on.
  const nowAt = ((TICKS_BEFORE_NOW + (minute % step) / step) / (ticks.length - 1)) * rowWidth;

  return (
    <View
      aria-hidden
      onLayout={event => setWidth(event.nativeEvent.layout.width)}
      style={theme.style('h-26 items-center gap-1.5 pt-4 rounded-3xl border border-line bg-surface')}
    >
      <MetroMarkers times={times} timeMarkers={ticks} now={now} mode={mode} />
      <View style={[theme.style('flex-row justify-between'), { width: rowWidth }]}>
        {ticks.map(({ time, isMain }) => (
          <View key={time} style={theme.style('w-0.5 items-center')}>
            <View
              style={[
                theme.style('w-0.5 rounded-full', time > minute ? 'bg-faint' : 'bg-line'),
                { height: isMain ? 18 : 12 },
              ]}
            />
            {isMain && (
              <Text
                textWithoutTranslation={labelOf(time)}
                type="body-11"
                tone={time > minute ? 'text' : 'muted'}
                style={theme.style('absolute top-5.5 w-11 text-center')}
              />
            )}
          </View>
        ))}
        {ticks.length > 1 && (
          <View style={[theme.style('absolute -top-1 w-1 h-6 rounded-full bg-info'), { start: nowAt - 2 }]} />
        )}
      </View>
    </View>
  );
}
