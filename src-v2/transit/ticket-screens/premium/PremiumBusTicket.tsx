/*
 * Adds the parts of a ticket that belong to a booked seat. `PremiumBusTicket` reads the bus, seats
 * and way to reschedule from the leg, and keeps which of its two sheets is open. `ExpectedArrival`
 * turns the tracked arrival and the booked time into one of four states: left, missing, booked
 * time, or minutes to go. `SeatSheet` loads the seat map once it is opened.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { BusLegExtraInfo } from '@/api/entities/transit/journey-legs';
import type { LegInfo } from '@/api/entities/transit/journeys';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { LoadedContent } from '@/design/screen/LoadedContent';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { useTheme } from '@/design/theme/theme';
import { getPremiumBusTimerContent } from '../../buses/premium/premium-times';
import { MISSING_AFTER_MS } from '../../buses/premium/slot-tracking';
import { busExtrasOf } from '../../legs/leg-extras';
import { isLegCompleted, isLegOngoing } from '../../legs/leg-status';
import { extractCategories } from '../../legs/passengers/selections';
import { minutesUntil } from '../../network/departure-times';
import { departureOf } from '../../tickets/order-of-use';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { useOlderTicket } from '../../tickets/use-older-ticket';
import { Figure } from '../cards/PlaceCard';
import { AnimatedInfo } from '../paper/AnimatedInfo';
import { BusPassTermsAndConditionsSheet } from './BusPassTermsAndConditionsSheet';
import { GenericSeatLayout } from './GenericSeatLayout';
import { MissingBus } from './MissingBus';
import { rescheduleAction } from './reschedule-ticket';
import { mapSeatLayoutDetailsToSeatLayoutUI, useFrfsRouteRouteIdSeatLayoutGetQuery } from './seat-layout';
import { useExpectedArrival } from './use-expected-arrival';

/** How long after its time a bus that nobody has seen leave is taken to be at the stop. */
const AT_STOP_MS = 60_000;

interface ExpectedArrivalProps {
  bus: BusLegExtraInfo;
  leg: LegInfo;
  /**
   * True when the ticket has its own button for moving the seat, so that the notice of a missing
   * bus doesn't offer departures as well.
   */
  canMove: boolean;
}

function ExpectedArrival({ bus, leg, canMove }: ExpectedArrivalProps) {
  const { arrivesAt, hasLeft, isReported } = useExpectedArrival(bus);
  // Without a known departure this is NaN. Any comparison with NaN is false, so such a bus never
  // counts as overdue.
  const dueAt = departureOf({ legs: [leg] }) ?? Number.NaN;
  // A rider who is on the bus or has finished the ride must not be told that it is missing.
  const isBoarded = isLegOngoing(leg) || isLegCompleted(leg);
  const isOverdue = useEachSecond(() => serverNow() > dueAt + MISSING_AFTER_MS);
  // For an arrival at 10:00:00 there are minutes to show until 10:01:00. After that, or with no
  // arrival known, the result is undefined and the booked time takes over.
  const minutes = useEachSecond(() =>
    arrivesAt === null || arrivesAt + AT_STOP_MS < serverNow() ? undefined : minutesUntil(arrivesAt),
  );
  const testID = 'premium-bus-arrival';
  // The returns go from the most certain state to the least, and must follow all the hooks above.
  // A bus that has left is thus never shown as missing.
  if (hasLeft) {
    return <AnimatedInfo testID={testID} subInfoTextKey={texts.PremiumBusHasLeft} mainInfoArgs={['—']} />;
  }
  // Being overdue isn't enough: a bus that is reported keeps its arrival on show.
  if (isOverdue && !isReported && !isBoarded) return <MissingBus bus={bus} dueAt={dueAt} canMove={canMove} />;
  // Compared with undefined because 0 is a real value here, the one for a bus at the stop.
  if (minutes === undefined) {
    const { value } = getPremiumBusTimerContent(bus.bookedStopETA);
    return <AnimatedInfo testID={testID} subInfoTextKey={texts.PremiumBusLeavesAt} mainInfoArgs={[value]} />;
  }
  return (
    <AnimatedInfo
      testID={testID}
      subInfoTextKey={texts.PremiumBusArrivesIn}
      mainInfoTextKey={minutes === 0 ? texts.PremiumBusIsAtStop : texts.PremiumBusMinutes}
      mainInfoArgs={[minutes]}
    />
  );
}

/**
 * The query lives in this component, so the layout isn't requested until the rider opens the
 * sheet.
 */
function SeatSheet({ bus, seats, onClose }: { bus: BusLegExtraInfo; seats: string[]; onClose(): void }) {
  const query = useFrfsRouteRouteIdSeatLayoutGetQuery({
    routeId: bus.routeCode ?? '',
    vehicleNumber: bus.fleetNo,
  });
  // The "push" behaviour lays this sheet over the ticket's own instead of replacing it. The map
  // gets neither `selectedIds` nor a press handler, so the seats that the mapping returns as
  // available stand out and none can be pressed.
  return (
    <ShownSheet stackBehavior="push" onClose={onClose}>
      <SheetFrame titleKey={texts.PremiumTicketYourSeat} testID="ticket-seat-sheet">
        <LoadedContent query={query}>
          {details => <GenericSeatLayout layout={mapSeatLayoutDetailsToSeatLayoutUI(details, ...seats)} />}
        </LoadedContent>
        <Button textKey="GotIt" testID="ticket-seat-close" onPress={onClose} />
      </SheetFrame>
    </ShownSheet>
  );
}

/** What a booked seat adds to a bus ticket: when the bus comes, which one it is, and where to sit. */
export function PremiumBusTicket({ journeyId, leg }: { journeyId: string; leg: LegInfo }) {
  const theme = useTheme();
  const config = useAppSelector(selectAppConfig).screenConfig.ticketScreenConfig.PremiumBusTicketConfig;
  // One value for both sheets, so that at most one of them is open.
  const [sheet, setSheet] = useState<'seat' | 'terms'>();
  // Stays above the early return, because hooks must run in the same order on each render.
  useOlderTicket(journeyId);
  const bus = busExtrasOf(leg);
  if (!bus) return null;
  // Collects the labels of all categories, and a category without labels adds none. If the list
  // stays empty, the seat button is left out.
  const seats = extractCategories(leg).flatMap(category => category.seatLabels ?? []);
  // The tag number comes first, and the fleet number stands in when there is none. With neither,
  // no bus is named.
  const busName = bus.busTagNumber ?? bus.fleetNo;
  // Undefined when the seat can't be moved. The same value decides about the button below and
  // about `canMove`, so the two can't disagree.
  const reschedule = rescheduleAction(journeyId, leg, config);
  // Also serves as `setVisible` of the terms, which calls it with false alone.
  const close = () => setSheet(undefined);
  return (
    <View testID="premium-bus-ticket" style={theme.style('gap-3')}>
      <ExpectedArrival bus={bus} leg={leg} canMove={!!reschedule} />
      <View style={theme.style('flex-row items-center justify-between gap-3')}>
        {seats.length > 0 && (
          <Pressable
            testID="ticket-seat"
            eventName="ticket-seat"
            accessibilityRole="button"
            onPress={() => setSheet('seat')}
            style={theme.style('shrink flex-row items-center gap-3 px-4 py-2 rounded-2xl bg-fill')}
          >
            <Figure labelKey={texts.PremiumTicketSeat} value={seats.join(', ')} />
            <LineIcon name="chevron-right" size={18} />
          </Pressable>
        )}
        {busName && <Figure labelKey={texts.PremiumTicketBus} value={busName} isAtEnd={seats.length > 0} />}
      </View>
      {reschedule && (
        <Button
          type="secondary"
          textKey={texts.PremiumTicketReschedule}
          testID="reschedule-ticket"
          onPress={reschedule}
        />
      )}
      <Button
        type="link"
        size="md"
        textKey={texts.PremiumTicketTerms}
        testID="premium-ticket-terms"
        onPress={() => setSheet('terms')}
      />
      {sheet === 'seat' && <SeatSheet bus={bus} seats={seats} onClose={close} />}
      <BusPassTermsAndConditionsSheet
        visible={sheet === 'terms'}
        setVisible={close}
        contentType="PREMIUM_TICKET"
      />
    </View>
  );
}
