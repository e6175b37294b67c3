/*
 * Draws the pickup or the drop of a booked ride on its ticket. ShuttleStopBlock reads the expected
 * arrival from tracking, once as a time and once as a date, and hands both to TicketStopBlock,
 * which only lays them out. Loading, the stop's name and the press for directions come from the
 * parent.
 */
import { StyleSheet, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { Shimmer } from '@/design/loading/Shimmer';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import { stopBlockHeight } from '../ticket/ticket-layout';
import { formatClockTime, formatDayMonth } from '../ticket/ticket-times';
import type { TrackedShuttle } from '../tracking/track-shuttle';
import { type BookedShuttle, useTrackedShuttle } from '../tracking/use-tracked-shuttle';

interface TicketStopBlockProps {
  labelKey: DefinedTextKey;
  /**
   * Time and date may both be missing: their rows have fixed heights, so nothing below them moves.
   */
  time?: string;
  dateLabel?: string;
  stopName: string;
  /**
   * Puts shimmers in place of the time and the stop's name and leaves the date row blank. The
   * label and the direction button stay.
   */
  isLoading: boolean;
  onDirectionPress?(): void;
  /**
   * Names the block and its parts: 'pickup' would give 'pickup-time' and 'pickup-direction'.
   */
  testIDPrefix: string;
}

/** One end of the ride: when the shuttle is there, where that is, and the way to it. */
function TicketStopBlock({
  labelKey,
  time,
  dateLabel,
  stopName,
  isLoading,
  onDirectionPress,
  testIDPrefix,
}: TicketStopBlockProps) {
  const theme = useTheme();
  const t = useTranslate();
  const id = `${testIDPrefix}-direction`;
  return (
    <View testID={testIDPrefix} style={styles.block}>
      <Text textKey={labelKey} type="body-7" tone="muted" numberOfLines={1} style={styles.label} />
      <View style={styles.time}>
        {isLoading ? (
          <Shimmer width={71} height={17} />
        ) : (
          <Text testID={`${testIDPrefix}-time`} textWithoutTranslation={time} type="subhead-700" />
        )}
      </View>
      <View style={styles.date}>
        {!isLoading && (
          <Text textWithoutTranslation={dateLabel} type="body-6" tone="muted" numberOfLines={1} />
        )}
      </View>
      <View style={styles.place}>
        {isLoading ? (
          <Shimmer width={170} height={18} />
        ) : (
          <Text
            textWithoutTranslation={stopName}
            type="subhead-1"
            numberOfLines={2}
            ellipsizeMode="tail"
            style={theme.style('flex-1')}
          />
        )}
        <ScalePressable
          testID={id}
          accessibilityLabel={t(texts.DirectionsToStop, [stopName])}
          hitSlop={6}
          onPress={onDirectionPress}
          style={theme.style('h-9 flex-row items-center gap-1.5 px-3 rounded-xl bg-infoSoft')}
        >
          <LineIcon name="navigation" size={14} color={theme.info} />
          <Text textKey={texts.Direction} type="body-5" tone="info" />
        </ScalePressable>
      </View>
    </View>
  );
}

/**
 * Time and date are left out, so a caller can't pass a booked time in place of the tracked one.
 */
interface ShuttleStopBlockProps extends Omit<TicketStopBlockProps, 'time' | 'dateLabel'> {
  shuttle: BookedShuttle;
  stop: 'pickup' | 'drop';
}

/**
 * What it takes to find an arrival: the ride to track, and which of its two ends to read.
 */
type ExpectedAt = Pick<ShuttleStopBlockProps, 'shuttle' | 'stop'>;

/**
 * Nothing while the backend tells no time. The booked one stands elsewhere on the ticket: here, whoever waits
 * for a late shuttle would think that they have missed it.
 */
const arrivalAt = ({ stop }: ExpectedAt, tracked: TrackedShuttle) =>
  stop === 'pickup' ? tracked.pickupEpochMs : tracked.dropEpochMs;

// Read as texts: a time that changes by a few seconds gives the same text, and renders nothing.
const useShuttleStopTime = (at: ExpectedAt) =>
  useTrackedShuttle(at.shuttle, tracked => formatClockTime(arrivalAt(at, tracked)));
/**
 * Goes through arrivalAt like the time does, so both tell of the same end of the ride. Close to
 * midnight, a delay can change the date along with the time.
 */
const useShuttleStopDate = (at: ExpectedAt) =>
  useTrackedShuttle(at.shuttle, tracked => formatDayMonth(arrivalAt(at, tracked)));

/** A stop with the time at which the shuttle is expected there. */
export function ShuttleStopBlock({ shuttle, stop, ...block }: ShuttleStopBlockProps) {
  // Both hooks get the same ride and stop. The props left in block pass through unchanged, and the
  // tracked texts are set after them.
  const at = { shuttle, stop };
  const time = useShuttleStopTime(at);
  const dateLabel = useShuttleStopDate(at);
  return <TicketStopBlock {...block} time={time} dateLabel={dateLabel} />;
}

/**
 * Each row has its own height, so the layout is the same with shimmers, texts or blanks. They add
 * up to 15 + 2 + 28 + 20 + 60 = 125, margin included. The block's own height comes from
 * stopBlockHeight, so a change to a row has to be checked against it.
 */
const styles = StyleSheet.create({
  block: { height: stopBlockHeight(true), marginHorizontal: 25 },
  label: {
    height: 15,
    fontSize: 11,
    lineHeight: 15,
    letterSpacing: 1,
    textTransform: 'uppercase',
  },
  time: { height: 28, marginTop: 2, justifyContent: 'center' },
  date: { height: 20, justifyContent: 'center' },
  place: { height: 60, flexDirection: 'row', alignItems: 'center', gap: 12 },
});
