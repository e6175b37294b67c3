/*
 * Draws the review of a booking from values that are already worked out: the place, the chosen
 * tickets and the amount to pay. It keeps no state and decides nothing about the order. Back and
 * the footer button both go out through mpDispatch as actions, and the caller settles what
 * follows.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Divider } from '@/design/lists/Divider';
import { Image } from '@/design/pictures/Image';
import { Screen } from '@/design/screen/Screen';
import { Text, type TextProps } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { eventsTexts as texts } from '../events-texts';
import { isBoating, PlaceKindIcon } from '../PlaceKindIcon';
import { convertUTCToISTAnd12HourFormat } from '../time/visit-time';
import type { PaymentSummary, TicketItem } from './order-lines';

export type ReviewAction = { type: 'PRESSED_BACK' | 'CHOOSE_PAYMENT_METHOD' };

interface ReviewBookingUIProps {
  eventDetails: {
    image?: string;
    name: string;
    subtitle?: string;
    /**
     * The line is left out if this is missing or empty, as is the subtitle.
     */
    startingPoint?: string;
    /**
     * Ready for display: it is shown as it stands, without translation or formatting.
     */
    date: string;
    /**
     * A list despite its name, with one entry for each kind of ticket in each service. Each
     * entry's key serves as the key of its row, so it must be unique within the list.
     */
    ticketItem: readonly TicketItem[];
  };
  paymentSummary: PaymentSummary;
  /** Lists the tickets and the fee above the amount to pay. */
  showPriceBreakdown: boolean;
  mpDispatch(action: ReviewAction): void;
}

/**
 * One row with a label on the left and an amount on the right. The remaining props go to the label
 * alone, so a caller can give either a text key or finished text. testID is taken out of them
 * because it belongs to the amount, which is how "event-amount-to-pay" finds the sum and not its
 * label. The type applies to both sides, while the note keeps its small muted style.
 */
function AmountLine({
  amount,
  note,
  type = 'body-2',
  testID,
  ...label
}: TextProps & { amount: number; note?: string }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row gap-3')}>
      <View style={theme.style('flex-1')}>
        <Text {...label} type={type} />
        {!!note && <Text textWithoutTranslation={note} type="body-4" tone="muted" />}
      </View>
      <Text testID={testID} textWithoutTranslation={amountText(amount)} type={type} />
    </View>
  );
}

/**
 * The amount to pay is shown in every case; showPriceBreakdown only adds the subtotal and the fee
 * above it. With a subtotal of 200 and no fee, the caller turns it off and the last card holds the
 * single line of 200.
 */
export function ReviewBookingUI({
  eventDetails,
  paymentSummary,
  showPriceBreakdown,
  mpDispatch,
}: ReviewBookingUIProps) {
  const theme = useTheme();
  const t = useTranslate();
  const { image, name, subtitle, startingPoint, date, ticketItem } = eventDetails;
  // Shared by the three cards, so a change here alters them all; the first adds its row layout on
  // top.
  const card = theme.style('gap-3 p-4 mb-3 rounded-3xl bg-surface');
  return (
    <Screen
      titleKey={texts.ReviewyourBooking}
      background="page"
      onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
      footer={
        <Button
          textKey={texts.ChoosePaymentMethod}
          testID="choose-payment-method-button"
          onPress={() => mpDispatch({ type: 'CHOOSE_PAYMENT_METHOD' })}
        />
      }
    >
      <View style={[card, theme.style('flex-row items-center')]}>
        <Image
          image={image}
          resizeMode="cover"
          accessibilityLabel={t(texts.EventImageLabel)}
          style={{ width: 72, height: 72, borderRadius: 16 }}
        />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={name} type="subhead-700" />
          {!!subtitle && <Text textWithoutTranslation={subtitle} type="body-4" tone="muted" />}
          {!!startingPoint && (
            <Text testID="starting-point" textWithoutTranslation={startingPoint} type="body-1" />
          )}
        </View>
      </View>
      <View style={card}>
        <View style={theme.style('flex-row items-center gap-2')}>
          <PlaceKindIcon isBoatingTicket={isBoating(ticketItem.map(item => item.peopleCategory))} />
          <Text textWithoutTranslation={name} type="body-1" style={theme.style('flex-1')} />
          <Text textWithoutTranslation={date} type="body-1" />
        </View>
        <Divider />
        {ticketItem.map(({ key, noOfTickets, peopleCategory, serviceName, slot, totalPrice }) => (
          <AmountLine
            key={key}
            textWithoutTranslation={`${noOfTickets} x ${peopleCategory} - ${serviceName}`}
            note={convertUTCToISTAnd12HourFormat(slot)}
            amount={totalPrice}
          />
        ))}
        <Divider />
        <View style={theme.style('flex-row items-center gap-2')}>
          <LineIcon name="info" size={16} color={theme.muted} />
          <Text textKey={texts.ThisticketisNonRefundable} type="body-4" tone="muted" />
        </View>
      </View>
      <View style={card}>
        {showPriceBreakdown && (
          <>
            <AmountLine textKey={texts.EventTicketsSubtotal} amount={paymentSummary.subtotal} />
            <AmountLine textKey={texts.EventPlatformFee} amount={paymentSummary.platformFee} />
            <Divider type="dashed" />
          </>
        )}
        <AmountLine
          testID="event-amount-to-pay"
          textKey={texts.EventAmountToPay}
          amount={paymentSummary.total}
          type="subhead-700"
        />
      </View>
    </Screen>
  );
}
