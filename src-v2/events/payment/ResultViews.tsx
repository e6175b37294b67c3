/*
 * Draws the stages of buying event tickets, from waiting and paid to pending, failed or the ticket
 * itself. The views keep no state of their own: `PaymentView` picks one from its attempt and the
 * standing of the tickets, and passes in what the buttons do. `EventTicketUI` brings its own
 * `Screen`, while the others need one around them.
 */
import { View } from 'react-native';
import type { TicketBookingDetails } from '@/api/entities/transit/ticket-bookings';
import { LoadingDots } from '@/design/animations/LoadingDots';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { eventsTexts as texts } from '../events-texts';
import { TicketContent } from '../tickets/TicketContent';

/**
 * As the default of a handler it also gives the prop its type, since those views don't annotate
 * their props.
 */
const nothing = () => {};

/**
 * Without `textKey` only the spinner shows, as while the booking is placed. `Confirming` passes a
 * text once it checks the outcome.
 */
export function Waiting({ textKey }: { textKey?: AnyTextKey }) {
  const theme = useTheme();
  return (
    <View
      testID="event-payment-waiting"
      aria-live="polite"
      style={theme.style('grow items-center justify-center gap-4')}
    >
      <ActivityIndicator size="large" color={theme.primary} />
      {textKey && <Text textKey={textKey} type="body-2" tone="muted" />}
    </View>
  );
}

/** Paid, while the ticket is made. */
export function PaymentSuccessView() {
  const theme = useTheme();
  return (
    <View style={theme.style('grow justify-center')}>
      <View>
        <StateView
          testID="event-payment-success"
          icon="check"
          titleKey={texts.PaymentSuccessful}
          descriptionKey={texts.PleaseWaitWhileWeGenerateYourTicket}
        />
      </View>
      <View style={theme.style('h-6')}>
        <LoadingDots color={theme.text} />
      </View>
    </View>
  );
}

/**
 * `Confirming` shows this when its wait ran out with no ticket bought. It goes on polling
 * meanwhile, so this view can give way to the outcome without a press.
 */
export const PaymentPendingView = ({ onRefreshStatus = nothing, onGoHome = nothing }) => (
  <StateView
    testID="event-payment-pending"
    icon="clock"
    titleKey={texts.YourBookingIsPending}
    descriptionKey={texts.YourPaymentIsGettingProcessed}
    action={{ textKey: texts.RefreshStatus, testID: 'Refresh_Status', onPress: onRefreshStatus }}
    otherAction={{ textKey: texts.GoHome, testID: 'Go_Home', onPress: onGoHome }}
  />
);

/**
 * The rider may have forgotten that they are buying these tickets already, or want more for somebody else.
 */
export const EarlierPaymentView = ({
  isBought,
  onShow,
  onBuyMore,
}: {
  /**
   * False means that the bank still has the earlier payment, so the title and the icon don't claim
   * that tickets are there.
   */
  isBought: boolean;
  /**
   * Goes on with the earlier order: `PaymentView` keeps its short id and drops `earlier`, which
   * leads to `Confirming`.
   */
  onShow(): void;
  /**
   * Starts a new try with `isAnother` set, which makes `selectEventOrder` pass over the earlier
   * order, so that a new one can be placed.
   */
  onBuyMore(): void;
}) => (
  <StateView
    testID="event-payment-earlier"
    icon={isBought ? 'check' : 'clock'}
    titleKey={isBought ? texts.EventTicketsAreHeld : texts.EarlierPaymentIsOpen}
    descriptionKey={texts.BuyMoreEventTickets}
    action={{
      textKey: isBought ? texts.ShowHeldEventTickets : texts.ShowEarlierPayment,
      testID: 'EventPayment_ShowEarlier',
      onPress: onShow,
    }}
    otherAction={{ textKey: texts.BuyMoreTickets, testID: 'EventPayment_BuyMore', onPress: onBuyMore }}
  />
);

/** `isAsked` is false where it failed before the rider was to pay. */
export const PaymentFailedView = ({ onTryAgain = nothing, onGoHome = nothing, isAsked = true }) => (
  <StateView
    testID="event-payment-failed"
    icon="alert"
    isFailure
    titleKey={texts.BookingFailed}
    descriptionKey={isAsked ? texts.SorryYourBookingIsFailed : texts.EventNotBookedNorPaid}
    action={{ textKey: texts.TryAgain, testID: 'EventPayment_TryAgain', onPress: onTryAgain }}
    otherAction={{ textKey: texts.GoHome, testID: 'EventPayment_GoHome', onPress: onGoHome }}
  />
);

interface EventTicketUIProps {
  /**
   * While this is undefined, the screen shows a waiting text in place of the ticket.
   */
  ticketDetails: TicketBookingDetails | undefined;
  isPollingTicketStatus: boolean;
  /**
   * Called for the header's back press. `PaymentView` passes `goHome`, which ignores the action.
   */
  mpDispatch(action: { type: 'PRESSED_BACK' }): void;
}

/**
 * All props but `mpDispatch` are spread into `TicketContent`, so one added to the interface
 * reaches it too.
 */
export const EventTicketUI = ({ mpDispatch, ...ticket }: EventTicketUIProps) => (
  <Screen
    titleKey={texts.TicketGenerated}
    background="page"
    onBack={() => mpDispatch({ type: 'PRESSED_BACK' })}
  >
    {ticket.ticketDetails ? <TicketContent {...ticket} /> : <Waiting textKey={texts.LoadingTicketDetails} />}
  </Screen>
);
