/*
 * Turns a day's departures into a list of cards, one for each stretch of steady intervals.
 * DetailedTimeTable takes the grouping tolerance and the buffer from the feature flags, has
 * groupTimesByInterval build the segments and asks checkIfCurrentTimeInSegment about each one.
 * TimeSegmentCard only draws what it is handed, so the highlight follows the `now` that the caller
 * passes.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { twoDigits } from '@/app/time/date-texts';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { TimetableTime } from '../../network/departure-times';
import { checkIfCurrentTimeInSegment, groupTimesByInterval, type TimeSegment } from '../time-segments';
import { modeArg, timetableTexts } from '../timetable-texts';

interface TimeSegmentCardProps {
  segment: TimeSegment;
  mode: string;
  isLastItem: boolean;
  isCurrentSegment: boolean;
}

function TimeSegmentCard({ segment, mode, isLastItem, isCurrentSegment }: TimeSegmentCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { startTime, endTime, interval } = segment;
  // The card is one accessible element, so this sentence is read out in place of its separate
  // texts. The highlight is purely visual, hence the extra words for the current period.
  const label = t(timetableTexts.TimeSegmentLabel, [startTime, endTime, modeArg(mode), interval]);
  return (
    <View
      accessible
      role="listitem"
      accessibilityLabel={isCurrentSegment ? `${label} ${t(timetableTexts.CurrentPeriod)}` : label}
      style={theme.style('flex-row items-center gap-3 px-4 py-3', !isLastItem && 'border-b border-line')}
    >
      {isCurrentSegment && (
        <View style={theme.style('absolute left-0 top-3 bottom-3 w-1 rounded-r-full bg-info')} />
      )}
      <View style={theme.style('flex-1')}>
        <Text
          textWithoutTranslation={`${startTime} - ${endTime}`}
          type="subhead-3"
          tone={isCurrentSegment ? 'text' : 'muted'}
        />
        <Text
          textKey={segment.descriptionTextKey}
          args={segment.descriptionArgs}
          type="body-4"
          tone="muted"
        />
      </View>
      <View style={theme.style('items-center')}>
        <Text
          textWithoutTranslation={twoDigits(interval)}
          type="title-3"
          tone={isCurrentSegment ? 'success' : 'muted'}
        />
        <Text textKey="Minutes" type="body-11" tone="muted" />
      </View>
    </View>
  );
}

/** How often vehicles come over the rest of the day. */
export function DetailedTimeTable({
  times,
  mode,
  now,
}: {
  times: readonly TimetableTime[];
  mode: string;
  now: number;
}) {
  const theme = useTheme();
  const { toleranceForGroupingTimeSegments, bufferMinutesForCurrentSegment } =
    useAppSelector(selectNewFeatureFlags);
  // `true` cuts earlier segments by the server clock, not by `now`, and keeps the one before the
  // running segment: at 10:00, stretches of 6-7, 7-9 and 9-12 leave the last two.
  const segments = groupTimesByInterval(times, true, mode, toleranceForGroupingTimeSegments);
  const card = 'rounded-3xl border border-line bg-surface overflow-hidden';

  // A stretch needs two gaps, so fewer than three departures in different minutes end up here.
  if (segments.length === 0) {
    return (
      <Text
        textKey={timetableTexts.NoTimeTableAvailable}
        type="body"
        tone="muted"
        style={theme.style(card, 'px-4 py-8 text-center')}
      />
    );
  }
  // No two stretches begin with the same departure, so start times can be keys. Neighbours may
  // share a boundary, and the buffer widens both: with 10 minutes, 9:05 is current in 7-9 and in
  // 9-12.
  return (
    <View role="list" style={theme.style(card)}>
      {segments.map((segment, index) => (
        <TimeSegmentCard
          key={segment.startTimeTimestamp}
          segment={segment}
          mode={mode}
          isLastItem={index === segments.length - 1}
          isCurrentSegment={checkIfCurrentTimeInSegment(
            segment.startTimeTimestamp,
            segment.endTimeTimestamp,
            bufferMinutesForCurrentSegment,
            now,
          )}
        />
      ))}
    </View>
  );
}
