/*
 * Draws the lower part of a ticket, and separately the list of who travels. `TicketStub` combines
 * the ticket's data with the app config to decide which buttons appear, then hands the same ticket
 * to the cancellation part. `TicketSplit` flattens the bookings into rows, which serve both the
 * visible lines and one spoken sentence.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { getCategoryDisplayName } from '../../legs/passengers/passenger-texts';
import type { Categories } from '../../legs/passengers/selections';
import { goToLiveJourney } from '../../live/exits';
import { Perforation } from '../../tickets/paper';
import { ticketTexts as texts } from '../../tickets/ticket-texts';
import { TicketCancellation } from '../cancel/TicketCancellation';
import type { TicketData } from '../ticket-ui-props';
import { FactRow } from './FactRow';

/**
 * Keys are in lower case, as the lookup is made with the lowered name. Other words just get an
 * "s".
 */
const PLURALS: Partial<Record<string, string>> = { child: 'children' };

/** Who travels: one group of categories for each booking. */
export function TicketSplit({ categories }: { categories: readonly Categories[] }) {
  const theme = useTheme();
  // The booking's index is part of the key, because two bookings can hold the same category. Such
  // rows are not added up. A missing quantity counts as 0, and rows of 0 are dropped.
  const rows = categories
    .flatMap((group, booking) =>
      group.map(({ categoryMeta, categoryName, categorySelectedQuantity = 0 }) => ({
        key: `${booking}-${categoryName}`,
        name: getCategoryDisplayName(categoryMeta?.title ?? categoryName),
        quantity: categorySelectedQuantity,
      })),
    )
    .filter(({ quantity }) => quantity > 0);
  // Two of "Adult" and one of "Child" are read out as "2 adults, 1 child ticket booked".
  const spoken = rows.map(({ name, quantity }) => {
    const word = name.toLowerCase();
    return `${quantity} ${quantity === 1 ? word : (PLURALS[word] ?? `${word}s`)}`;
  });
  return (
    <View
      accessible
      role="group"
      aria-label={rows.length > 0 ? `${spoken.join(', ')} ticket booked` : 'Ticket booked'}
      style={theme.style('gap-1.5')}
    >
      {rows.map(({ key, name, quantity }) => (
        <FactRow key={key} label={name} value={String(quantity)} />
      ))}
    </View>
  );
}

/** The foot of a ticket: what was paid, and the ways to follow the bus or to cancel. */
export function TicketStub({
  ticket,
  isLive,
  children,
}: {
  ticket: TicketData;
  /**
   * Both buttons need a live ticket. The cancellation part is drawn either way and gets the flag.
   */
  isLive: boolean;
  children?: ReactNode;
}) {
  const theme = useTheme();
  const t = useTranslate();
  const { screenConfig, flowConfig } = useAppSelector(selectAppConfig);
  const { footerRegionalText } = screenConfig.ticketScreenConfig;
  // In a sheet, the ticket already lies over the followed journey. A bus alone has its own button, but
  // the journey also leads to the auto that takes the rider to it.
  const rides = ticket.journeyLegs.filter(({ travelMode }) => travelMode !== 'Walk');
  // With a bus to track, Walk–Bus–Walk leaves one ride and no second button, while Taxi–Bus–Walk
  // leaves two and shows it. Without a bus to track, the number of rides doesn't matter.
  const canFollow =
    flowConfig.enableLiveTracking &&
    ticket.renderType === 'normal' &&
    (!ticket.onTrackBus || rides.length > 1);
  // The order number and the regional text share one text element. Whichever is missing is
  // filtered out before joining, so no empty line is left.
  const { orderId } = ticket.paymentDetailsData;
  return (
    <View style={theme.style('gap-3 px-5')}>
      <Perforation />
      {children}
      <FactRow label={t(texts.TicketTotalPaid)} value={amountText(ticket.ticketFare)} />
      {isLive && ticket.onTrackBus && (
        <Button
          type="secondary"
          textKey={texts.TrackYourBus}
          testID="ticket-track-bus"
          onPress={ticket.onTrackBus}
        />
      )}
      {isLive && canFollow && (
        <Button
          type="secondary"
          textKey={texts.FollowThisJourney}
          testID="ticket-follow-journey"
          onPress={() => goToLiveJourney(ticket.journeyId)}
        />
      )}
      <TicketCancellation ticket={ticket} isLive={isLive} />
      <Text
        textWithoutTranslation={[orderId && t(texts.TicketOrderId, [orderId]), footerRegionalText]
          .filter(Boolean)
          .join('\n')}
        type="body-6"
        tone="muted"
        style={theme.style('text-center')}
      />
    </View>
  );
}
