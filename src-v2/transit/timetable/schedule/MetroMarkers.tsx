/*
 * Places round badges along a ruler whose ticks the caller computes. Departures and the current
 * time are first turned into minutes of today by minutesIntoDay, the same scale as the ticks, and
 * then into pixels. The ticks must ascend, since the first and last set the range.
 */
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { MINUTE_MS, midnightOf, type TimetableTime } from '../../network/departure-times';
import { getIconBGFromType, getIconFromType } from '../step-icons';

/** `time` is in minutes from the start of today, and may lie beyond its end. */
export interface Tick {
  time: number;
  isMain: boolean;
}

export const TICK_SPACING = 13;
const BADGE = 28;
const DUE_WITHIN_MINUTES = 2;

interface MetroMarkersProps {
  times: readonly TimetableTime[];
  timeMarkers: readonly Tick[];
  now: number;
  mode: string;
}

/**
 * Counted from the midnight before `now`, not before `time`: yesterday's times are negative, and
 * 0:30 tomorrow gives 1470.
 */
export const minutesIntoDay = (time: number, now: number) => Math.floor((time - midnightOf(now)) / MINUTE_MS);

/** A badge for each departure that falls within the ticks. */
export function MetroMarkers({ times, timeMarkers, now, mode }: MetroMarkersProps) {
  const [first, last] = [timeMarkers[0], timeMarkers.at(-1)];
  if (!first || !last) return null;
  const width = timeMarkers.length * TICK_SPACING;
  const currentMinute = minutesIntoDay(now, now);

  return (
    <View style={{ width, height: BADGE }}>
      {times.map(({ id, time }) => {
        const minute = minutesIntoDay(time, now);
        if (minute < first.time || minute > last.time) return null;
        // At minute 600 a departure of 598 keeps its colour and one of 597 turns grey.
        const isGone = minute < currentMinute - DUE_WITHIN_MINUTES;
        // Half a badge is taken off to centre it on its minute. With 20 ticks from 592 to 630 the
        // row is 260 wide, so minute 611 gives 19 / 38 * 260 - 14 = 116. A single tick would
        // divide by zero without the `|| 1`.
        const left = ((minute - first.time) / (last.time - first.time || 1)) * width - BADGE / 2;
        return (
          <View
            key={id}
            testID="departure_marker"
            style={[
              tailwind.style('absolute items-center justify-center rounded-full border-2'),
              {
                left,
                width: BADGE,
                height: BADGE,
                borderColor: '#FFFFFF',
                backgroundColor: isGone ? '#F4F4F4' : getIconBGFromType(mode),
              },
            ]}
          >
            {getIconFromType(mode, 16, isGone ? '#969696' : '#1F2D3D')}
          </View>
        );
      })}
    </View>
  );
}
