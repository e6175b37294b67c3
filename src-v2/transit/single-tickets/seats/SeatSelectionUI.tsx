/*
 * Draws the screen on which a rider picks seats for one trip and keeps no state of its own: the
 * trip, the loadable layout, the chosen ids and the press handler come in as props. The header is
 * built apart from the loaded content, so the route and the way out don't wait for the layout.
 * Once the layout is there, either a notice that the bus is full or the legend with the seats
 * appears, and a press goes back to the caller as a seat id.
 */
import { View } from 'react-native';
import { goBack } from '@/app/routes/navigate';
import { IconButton } from '@/design/button/IconButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatDayAndClock } from '@/i18n/formats/dates';
import { usePublicTransportUtils } from '../../network/use-public-transport-utils';
import { GenericSeatLayout } from '../../ticket-screens/premium/GenericSeatLayout';
import type { SeatLayoutUI } from '../../ticket-screens/premium/seat-layout';
import { seatTexts as texts } from '../../tickets/seat-texts';
import { SeatLegend } from './SeatLegend';
import type { SeatTrip } from './SeatSelectionFlow';

interface SeatSelectionUIProps {
  trip: SeatTrip;
  query: Loadable<SeatLayoutUI>;
  selectedIds: readonly string[];
  /**
   * The caller decides this; when true, the notice takes the place of the seats even though their
   * layout has loaded.
   */
  isFull: boolean;
  /** Absent while the chosen seats are being bought. */
  onSeatPress?(seatId: string): void;
}

export function SeatSelectionUI({ trip, query, selectedIds, isFull, onSeatPress }: SeatSelectionUIProps) {
  const theme = useTheme();
  const { getStationByCode } = usePublicTransportUtils();
  // A stop that isn't known is shown by its code, so both ends of the trip have some text.
  const nameOf = (code: string) => getStationByCode(code)?.name ?? code;
  const header = (
    <View style={theme.style('flex-row items-center gap-3 px-4 pb-3')}>
      <IconButton icon="close" labelKey="Close" id="seat-selection-close" onPress={goBack} />
      <View style={theme.style('flex-1')}>
        <Text textKey={texts.ChooseYourSeat} type="subhead-700" accessibilityRole="header" />
        <View style={theme.style('flex-row items-center gap-1')}>
          <Text
            textWithoutTranslation={`${trip.routeShortName} · ${nameOf(trip.fromStopCode)}`}
            type="body-4"
            tone="muted"
            numberOfLines={1}
            style={theme.style('shrink')}
          />
          <LineIcon name="arrow-right" size={12} color={theme.muted} />
          <Text
            textWithoutTranslation={nameOf(trip.toStopCode)}
            type="body-4"
            tone="muted"
            numberOfLines={1}
            style={theme.style('shrink')}
          />
        </View>
        {trip.boardsAt !== undefined && (
          <Text
            testID="seat-departure"
            textWithoutTranslation={formatDayAndClock(trip.boardsAt * 1000)}
            type="body-5"
          />
        )}
      </View>
    </View>
  );
  // Without onSeatPress the layout is handed undefined, not a wrapper that would call a missing
  // function, so the chosen seats stay visible while they are being bought.
  return (
    <Screen testID="seat-selection" header={header} background="page">
      <LoadedContent query={query}>
        {layout =>
          isFull ? (
            <StateView
              icon="bus"
              titleKey={texts.BusHasNoSeatsLeft}
              descriptionKey={texts.BusHasNoSeatsLeftDetail}
              action={{ textKey: texts.ChooseAnotherTrip, onPress: goBack }}
            />
          ) : (
            <View style={theme.style('gap-4 pb-4')}>
              <SeatLegend seats={layout.seats} />
              <GenericSeatLayout
                layout={layout}
                selectedIds={selectedIds}
                onSeatPress={onSeatPress && (seat => onSeatPress(seat.id))}
              />
            </View>
          )
        }
      </LoadedContent>
    </Screen>
  );
}
