/*
 * Shows one bus as a small card, with its route and time above a strip that holds either a
 * coloured status chip or the progress text. The option alone decides the look: a resolved status
 * picks the chip, and live or scheduled picks the icon, tone and type size. A bus that was just
 * missed, unless it is selected, is wrapped in the burst animation, whose end is passed to the
 * parent with the vehicle's id. The card doesn't hide itself afterwards; the parent has to drop
 * it. The progress hook is shared with the larger route card.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { ScalePressable } from '@/design/press/ScalePressable';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { type BusArrivalStatus, resolveStripArrivalStatus } from '../../../buses/strip/strip-note';
import { trackingTexts as texts } from '../../../buses/tracking-texts';
import type { BusStopOption } from '../../model/records';
import { JustMissedBurst, STOP_OPTION_CARD_WIDTH } from './JustMissedBurst';

/**
 * The record type demands an entry for each status, so a new status doesn't compile until it has a
 * text and a colour. The text on the chip gets its colour from `readableOn`, so a new background
 * needs no second value here.
 */
const STATUS_CHIPS: Record<BusArrivalStatus, [text: AnyTextKey, color: string]> = {
  almostHere: [texts.AlmostHereChip, '#FF9D00'],
  justMissed: [texts.JustMissedChip, '#FF601C'],
  busCrossed: [texts.BusCrossedChip, '#6E6E6E'],
  boardNow: [texts.BoardNowChip, '#27AE60'],
  approachingDestination: [texts.GetReadyChip, '#3B3A3C'],
  reachedDestination: [texts.GetDownChip, '#E97F06'],
  passedDestination: [texts.TripEndedChip, '#6E6E6E'],
};

/** "4 stops", or that the bus is known by its timetable only. */
export function useProgressText({ isScheduled, stopsCount }: BusStopOption) {
  const t = useTranslate();
  if (isScheduled) return t(texts.BusIsScheduled);
  // Compares with undefined because 0 is a real count, with a text of its own.
  if (stopsCount === undefined) return '';
  // The count is the index: 0 gives the "next stop" text and 1 the singular. For 4 the array has
  // nothing, so the general text is used with 4 as its argument.
  return t([texts.BusNextStopIsYours, texts.BusOneStop][stopsCount] ?? texts.BusStopsCount, [stopsCount]);
}

interface StopOptionCardProps {
  option: BusStopOption;
  /**
   * Gets the id of the option back, which is undefined for an option that has none.
   */
  onPress(vehicleId?: string): void;
  /** Called when the card of a bus that has just left has burst. */
  onAnimationComplete(vehicleId?: string): void;
}

/** One bus in a row of buses. */
export function StopOptionCard({ option, onPress, onAnimationComplete }: StopOptionCardProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { vehicleId, routeShortName, isSelected, isScheduled, isMissed: isGhost } = option;
  const status = resolveStripArrivalStatus(option);
  // Without a status both are undefined, so the strip falls back to the progress text and to the
  // background from its style classes.
  const [chipText, chipColor] = status ? STATUS_CHIPS[status] : [];
  const progress = useProgressText(option);
  // A timetable time wins over the live text. If neither has any text, the card shows a bus icon
  // in its place. A live "12 min" has a digit and six characters, so it gets the large type; a
  // text without digits, or one longer than seven characters, gets the smaller.
  const time = option.scheduledTime ?? option.timeOrInfo;
  const timeTone = isScheduled ? 'text' : 'success';

  // Built once as an element, so that it can be returned bare or inside the burst. If the rider
  // selects the bus during the burst, the wrapper unmounts, its timer is cleared and the card
  // stays.
  const card = (
    <ScalePressable
      testID={`bus-option-${vehicleId}`}
      eventName="bus-option"
      aria-pressed={isSelected}
      onPress={() => onPress(vehicleId)}
      style={[
        theme.style(
          'h-[89px] overflow-hidden rounded-2xl border-2',
          isSelected ? 'border-info bg-surface' : 'border-line',
          isGhost && 'bg-page',
        ),
        { width: STOP_OPTION_CARD_WIDTH },
      ]}
    >
      <View style={theme.style('flex-1 items-center justify-center gap-0.5 px-0.5')}>
        <View style={theme.style('flex-row items-center gap-1 max-w-full')}>
          {!!time && (
            <LineIcon
              name={isScheduled ? 'clock' : 'wifi'}
              size={12}
              color={theme[isScheduled ? 'muted' : 'success']}
            />
          )}
          <Text
            textWithoutTranslation={routeShortName}
            type="body-7"
            tone="muted"
            numberOfLines={1}
            style={theme.style('shrink')}
          />
        </View>
        {time ? (
          <Text
            textWithoutTranslation={time}
            // Only short numbers have room in the large type.
            type={isScheduled || !/\d/.test(time) || time.length > 7 ? 'callout-2' : 'subhead-800'}
            tone={timeTone}
            numberOfLines={1}
          />
        ) : (
          <LineIcon name="bus" size={22} color={theme.muted} />
        )}
      </View>
      <View
        style={[
          theme.style('h-6 items-center justify-center', isSelected ? 'bg-infoSoft' : 'bg-page'),
          !!chipColor && { backgroundColor: chipColor },
        ]}
      >
        <Text
          textWithoutTranslation={chipText ? t(chipText) : progress}
          type="body-7"
          numberOfLines={1}
          style={[{ fontSize: 11 }, !!chipColor && { color: readableOn(chipColor) }]}
        />
      </View>
    </ScalePressable>
  );
  // A bus that stays selected is one that the rider wants to see.
  return status === 'justMissed' && !isSelected ? (
    <JustMissedBurst onDone={() => onAnimationComplete(vehicleId)}>{card}</JustMissedBurst>
  ) : (
    card
  );
}
