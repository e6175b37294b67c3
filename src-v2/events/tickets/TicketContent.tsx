/*
 * Shows everything about one booking: place, date and status, then its refunds, then one block for
 * each service. Booking-wide facts such as expiry, position and whether it is current are worked
 * out once and handed down, where each service combines them with its own status. That decides
 * whether its block shows a code and offers a ride. The same content serves the unfolded card and
 * the sheet, and it renders nothing until there are details.
 */
import { View } from 'react-native';
import type {
  Refunds,
  TicketBookingDetails,
  TicketBookingServiceDetails,
} from '@/api/entities/transit/ticket-bookings';
import { Divider } from '@/design/lists/Divider';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';
import { Bullet } from '../Bullet';
import { eventsTexts as texts } from '../events-texts';
import { isBoating, PlaceKindIcon } from '../PlaceKindIcon';
import { RideToPlaceButton } from '../RideToPlaceButton';
import { nameOfChoice } from '../service-name';
import { convertUTCToISTAnd12HourFormat, formatDateWithDay, formatTicketDate } from '../time/visit-time';
import { type BadgeStatus, StatusBadge } from './StatusBadge';
import { startingPointOf } from './starting-points';
import { TicketQrCode } from './TicketQrCode';
import { hasExpired, isCurrentTicket } from './ticket-list';

interface TicketContentProps {
  ticketDetails: TicketBookingDetails | undefined;
  isPollingTicketStatus: boolean;
  /** It was never paid, so no code will come. */
  isUnpaid?: boolean;
}

/**
 * The record type demands an entry for each refund status. Three different open states share one
 * badge, so a refund that waits for some action looks to the rider like any other pending one.
 */
const refundBadges: Record<Refunds['status'], BadgeStatus> = {
  SUCCESS: 'Refunded',
  PENDING: 'Pending',
  MANUAL_REVIEW: 'Pending',
  REFUND_REQUIRES_ACTION: 'Pending',
  FAILURE: 'Failed',
  REFUND_CANCELED: 'Cancelled',
};

/**
 * Flattens without adding up. If two categories each admit adults, adults appear twice in the
 * result, each with its own number.
 */
const peopleOf = (service: TicketBookingServiceDetails) =>
  service.categories.flatMap(category => category.peopleCategories);

/** One booking: a ticket with its own code for each service, and its refunds. */
export function TicketContent({ ticketDetails, isPollingTicketStatus, isUnpaid }: TicketContentProps) {
  const theme = useTheme();
  // Must stay below the hook. A hook added after this line would run only once the details have
  // come, which breaks React's rule of a constant order.
  if (!ticketDetails) return null;
  const { ticketPlaceName, visitDate, status, services, refundDetails, lat, lon } = ticketDetails;
  // One answer for the whole booking. For the code, a verified service is exempted from it below,
  // so that the rider reads that the code was used and not merely that the ticket has expired.
  const isExpired = hasExpired(status, visitDate);
  // Read from what this device has stored, so it is undefined for a booking with no starting point
  // kept here, and its line is then left out.
  const startingPoint = startingPointOf(ticketDetails.ticketShortId);
  return (
    <View testID={`event-ticket-${status}`} style={theme.style('gap-3')}>
      <View style={theme.style('items-center gap-1')}>
        <Text
          textWithoutTranslation={ticketPlaceName}
          type="title-3"
          accessibilityRole="header"
          style={theme.style('text-center')}
        />
        {!!startingPoint && (
          <Text testID="starting-point" textWithoutTranslation={startingPoint} type="subhead-1" />
        )}
        <View style={theme.style('flex-row items-center gap-2')}>
          <Text textWithoutTranslation={formatTicketDate(visitDate)} type="body-1" tone="muted" />
          <StatusBadge status={isUnpaid ? 'NotPaid' : status} isExpired={isExpired} />
        </View>
      </View>
      {refundDetails.map(refund => (
        <View
          key={refund.id}
          style={theme.style('flex-row items-center gap-3 p-4 rounded-3xl bg-surface border border-line')}
        >
          <Text
            textKey={texts.EventRefundLine}
            args={[amountText(refund.refundAmount)]}
            type="callout-1"
            style={theme.style('flex-1')}
          />
          <StatusBadge status={refundBadges[refund.status]} />
        </View>
      ))}
      {services.map((service, index) => (
        <View
          key={service.ticketServiceShortId}
          style={theme.style('gap-3 p-4 rounded-3xl bg-surface border border-line')}
        >
          {!isUnpaid && (
            <TicketQrCode
              jsonString={service.ticketServiceShortId}
              status={service.status}
              isTicketExpired={isExpired && service.status !== 'Verified'}
              isPollingTicketStatus={isPollingTicketStatus}
            />
          )}
          <ServiceTicketCard
            item={service}
            index={index}
            expiryDate={formatDateWithDay(service.expiryDate)}
            placeName={ticketPlaceName}
            latitude={lat}
            longitude={lon}
            isTicketLive={isCurrentTicket({ status, date: visitDate }) && service.status === 'Confirmed'}
            isBoatingTicket={isBoating(peopleOf(service).map(({ name }) => name))}
          />
        </View>
      ))}
    </View>
  );
}

interface ServiceTicketCardProps {
  item: TicketBookingServiceDetails;
  expiryDate: string;
  /**
   * Serves only to tell the ride buttons of several services apart, in the test id and in the
   * event's properties.
   */
  index: number;
  placeName: string;
  /**
   * The position of the booking's place, the same for each of its services.
   */
  latitude: number;
  longitude: number;
  /**
   * True when the booking is current and this service is confirmed. Once a service is verified the
   * ride button goes away, even if the booking is still current.
   */
  isTicketLive: boolean;
  isBoatingTicket: boolean;
}

function ServiceTicketCard({
  item,
  expiryDate,
  index,
  placeName,
  latitude,
  longitude,
  isTicketLive,
  isBoatingTicket,
}: ServiceTicketCardProps) {
  const theme = useTheme();
  // Trimming comes before the set, so that lines differing only in spaces count as one. "Carry
  // ID", " Carry ID", an empty line and "No food" leave two notes. They have to be unique because
  // each note is also its row's key. Without any note info the set is empty and the section is
  // left out.
  const notes = [...new Set(item.noteInfo?.split('\n').map(note => note.trim()))].filter(Boolean);
  // The time comes first, then the people, as in "2 Adult · 1 Child" after the time. Empty entries
  // are filtered out where the line is joined, so a missing time leaves no stray dot.
  const admits = [
    convertUTCToISTAnd12HourFormat(item.slot),
    ...peopleOf(item).map(({ numberOfUnits, name }) => `${numberOfUnits} ${name}`),
  ];
  // A plain function that returns elements, not a component, so defining it on each render doesn't
  // remount anything. The value can be selected, which lets the rider copy the service ID.
  const labelled = (labelKey: AnyTextKey, value: string) => (
    <View style={theme.style('flex-1')}>
      <Text textKey={labelKey} type="body-6" tone="muted" />
      <Text textWithoutTranslation={value} type="body-1" selectable />
    </View>
  );
  // The title leaves out categories that the service's name already contains: "Park entry" with
  // "Entry" and "Fast track" becomes "Park entry, Fast track".
  return (
    <>
      <View style={theme.style('flex-row items-center gap-3')}>
        <PlaceKindIcon isBoatingTicket={isBoatingTicket} />
        <View style={theme.style('flex-1')}>
          <Text
            textWithoutTranslation={nameOfChoice(
              item.ticketServiceName,
              item.categories.map(({ name }) => name),
            )}
            type="callout"
          />
          <Text textWithoutTranslation={admits.filter(Boolean).join(' · ')} type="body-4" tone="muted" />
        </View>
        <Text textWithoutTranslation={amountText(item.amount)} type="callout" />
      </View>
      <Divider type="dashed" />
      <View style={theme.style('flex-row gap-3')}>
        {labelled(texts.Date, expiryDate)}
        {labelled(texts.ServiceID, item.ticketServiceShortId)}
      </View>
      {notes.length > 0 && (
        <View>
          <Text textKey={texts.Note} type="body-6" tone="muted" />
          {notes.map(note => (
            <Bullet key={note} text={note} />
          ))}
        </View>
      )}
      {isTicketLive && (
        <RideToPlaceButton
          testID={`book_ride_to_eventplace_${index}`}
          eventProps={{ index }}
          placeName={placeName}
          lat={latitude}
          lon={longitude}
        />
      )}
    </>
  );
}
