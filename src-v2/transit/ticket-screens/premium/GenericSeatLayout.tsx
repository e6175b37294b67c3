/*
 * Draws a seat map by placing each seat absolutely from its row and column, scaled so that the
 * widest row fits the window. A seat's status, its ladies-only mark and the caller's selection
 * together give its colour, its spoken label and whether it can be pressed. The map keeps no
 * selection of its own: it reports presses and draws what `selectedIds` says.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { leftToRight } from '@/design/layout/left-to-right';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { seatTexts } from '../../tickets/seat-texts';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import type { SeatLayoutUI, SeatUI } from './seat-layout';

const CELL = 56;

const BlockedSeatCross = () => (
  <Svg width="100%" height="100%" viewBox="0 0 56 56" style={StyleSheet.absoluteFill} opacity={0.25}>
    <Path d="M14 14L42 42M42 14L14 42" stroke="#323131" strokeWidth={2.5} strokeLinecap="round" />
  </Svg>
);

interface GenericSeatLayoutProps {
  layout: SeatLayoutUI;
  /** By default, those that are available stand out. */
  selectedIds?: readonly string[];
  /**
   * Without it every seat is disabled and the map is just for reading.
   */
  onSeatPress?(seat: SeatUI): void;
}

/** A bus from above, its front at the top. A place without a seat is the aisle. */
export function GenericSeatLayout({ layout: { seats }, selectedIds, onSeatPress }: GenericSeatLayoutProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { width } = useWindowDimensions();
  // Operators count rows and columns from 0 or from 1.
  const [rows, columns] = [seats.map(seat => seat.rowNo), seats.map(seat => seat.colNo)];
  // With rows counted from 1, the first seat lands at (1 - 1) × cell + 4 = 4, the same place as
  // with rows counted from 0.
  const [firstRow, firstColumn] = [Math.min(...rows), Math.min(...columns)];
  const [rowCount, columnCount] = [Math.max(...rows) - firstRow + 1, Math.max(...columns) - firstColumn + 1];
  // Five columns in a window of 360 would allow 59.2 each and are held to 56. In a window of 320
  // they shrink to 51.2.
  const cell = Math.min(CELL, (width - 64) / columnCount);
  // An empty list makes the bounds above infinite, so this must come before anything is drawn from
  // them.
  if (seats.length === 0) return null;

  return (
    <View
      testID="seat-layout"
      style={theme.style('self-center items-center gap-2 p-3 rounded-[28px] border-2 border-line')}
    >
      <Text textKey={texts.FrontOfBus} type="body-7" tone="muted" />
      {/* The bus has its door on the same side in every language. */}
      <View style={[{ width: columnCount * cell, height: rowCount * cell }, leftToRight]}>
        {seats.map(seat => {
          const isFree = seat.status === 'AVAILABLE';
          // An empty `selectedIds` means that none is chosen. Leaving it out marks every free seat
          // instead.
          const isChosen = selectedIds?.includes(seat.id) ?? isFree;
          // The order matters: chosen comes before taken, and taken before ladies only. The
          // ladies' colour therefore shows just on a free seat that isn't chosen.
          const ground = isChosen
            ? 'bg-primary'
            : !isFree
              ? 'bg-fill'
              : seat.isLadiesOnly
                ? 'bg-dangerSoft border border-danger'
                : 'border border-line';
          // Used for free seats alone, as a taken one is announced as taken even if it is for
          // ladies.
          const labelKey = seat.isLadiesOnly ? seatTexts.ChosenLadiesSeat : texts.SeatIsFree;
          // A press needs a handler, a free seat and `isBookable`, so a seat can look free and
          // still be disabled. Each seat is 8 smaller than its cell and set in by 4, which leaves
          // a gap of 8 between neighbours.
          return (
            <Pressable
              key={seat.id}
              testID={`seat-${seat.seatLabel}`}
              eventName="seat"
              accessibilityRole="checkbox"
              aria-checked={isChosen}
              accessibilityLabel={t(isFree ? labelKey : texts.SeatIsTaken, [seat.seatLabel])}
              disabled={!onSeatPress || !isFree || !seat.isBookable}
              onPress={() => onSeatPress?.(seat)}
              style={[
                theme.style('absolute items-center justify-center rounded-xl', ground),
                {
                  width: cell - 8,
                  height: cell - 8,
                  top: (seat.rowNo - firstRow) * cell + 4,
                  left: (seat.colNo - firstColumn) * cell + 4,
                },
              ]}
            >
              {isFree ? (
                <Text
                  textWithoutTranslation={seat.seatLabel}
                  type="callout-2"
                  tone={isChosen ? 'onPrimary' : 'text'}
                />
              ) : (
                <BlockedSeatCross />
              )}
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}
