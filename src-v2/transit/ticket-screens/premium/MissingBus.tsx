/*
 * Tells the rider that the booked bus can't be found and offers what to do next. The button for
 * other departures appears when the seat can't be moved, and the one for help when there is a way
 * to the help screen. The notice is announced politely by screen readers, since it can replace the
 * arrival while the ticket is open.
 */
import { View } from 'react-native';
import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import { Button } from '@/design/button/Button';
import { refsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openDepartures } from '../../buses/open-bus-tracking';
import { shuttleTicketTexts } from '../../tickets/shuttle-ticket-texts';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { wayTo } from '../ticket-exits';

interface MissingBusProps {
  bus: BusLegExtraInfo;
  /**
   * In milliseconds, as the caller compares it with the server's time.
   */
  dueAt: number;
  /** The ticket itself offers to move the seat. */
  canMove: boolean;
}

/** In place of the arrival, when the booked time has passed and no bus is on that trip. */
export function MissingBus({ bus, dueAt, canMove }: MissingBusProps) {
  const theme = useTheme();

  const showDepartures = () => {
    // The ticket's sheet is dismissed before the departures open. If no sheet is registered, this
    // does nothing.
    refsContext.ticketUIRef.current?.dismiss();
    openDepartures(bus.routeCode, bus.originStop, bus.destinationStop);
  };
  // Undefined where there is no such way, and then the button is left out.
  const getHelp = wayTo('helpAndSupportScreen');
  return (
    <View
      testID="premium-bus-missing"
      accessibilityLiveRegion="polite"
      style={theme.style('gap-2 p-4 rounded-2xl bg-fill')}
    >
      <Text textKey={texts.BookedBusIsMissing} type="subhead-1" />
      <Text
        textKey={texts.BookedBusIsMissingDetail}
        args={[{ type: 'TIME', value: dueAt }]}
        type="body-4"
        tone="muted"
      />
      {!canMove && (
        <Button
          type="secondary"
          size="md"
          textKey={texts.SeeOtherDepartures}
          testID="missing-bus-others"
          onPress={showDepartures}
        />
      )}
      {getHelp && (
        <Button
          type="link"
          size="md"
          textKey={shuttleTicketTexts.ShuttleSupport}
          testID="missing-bus-help"
          onPress={getHelp}
        />
      )}
    </View>
  );
}
