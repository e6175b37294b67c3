import { StackActions, useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import type { TicketBookingDetails } from '@/api/entities/transit/ticket-bookings';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsVisible } from '@/app/session/use-is-visible';
import { dispatch } from '@/app/store/store';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { tellFailure } from '@/design/toast/tell-failure';
import { ordersOnScreen } from '@/payments/orders/follow-left';
import { orderReached } from '@/payments/orders/orders-slice';
import { asPurchase } from '@/payments/orders/purchase';
import { useKeyboardControllerOff } from '@/payments/sdk/use-keyboard-controller-off';
import { eventsTexts as texts } from '../events-texts';
import { hasPendingServices, useAwaitConfirmation } from '../tickets/awaiting';
import { type Attempt, bookAndPay, finishPurchase } from './book-and-pay';
import { followLeftOrder } from './follow-left-order';
import {
  EventTicketUI,
  PaymentFailedView,
  PaymentPendingView,
  PaymentSuccessView,
  Waiting,
} from './ResultViews';

const PATIENCE_MS = 60_000;
/** This screen and the review. Both close when a slot is sold out, so that the rider can choose anew. */
const SCREENS_ABOVE_THE_CHOICE = 2;

const goHome = () => navigate('homeTab_homeScreen');

const Frame = (props: { onBack?: () => void; children: ReactNode }) => (
  <Screen titleKey={texts.EventPaymentTitle} {...props} />
);

/** Books, lets the rider pay, and shows how it ended. Each try is one attempt of its own. */
export function PaymentView(purchase: ScreenProps<'PaymentView'>) {
  const [tries, setTries] = useState(0);
  useKeyboardControllerOff();
  return <Paying key={tries} {...purchase} onTryAgain={() => setTries(tries + 1)} />;
}

function Paying({ onTryAgain, ...purchase }: ScreenProps<'PaymentView'> & { onTryAgain(): void }) {
  const navigation = useNavigation();
  const [attempt, setAttempt] = useState<Attempt>();

  const run = useEffectEvent(async (isWanted: () => boolean) => {
    const result = await asPurchase(() => bookAndPay(purchase, isWanted));
    if (!isWanted()) {
      if (typeof result === 'object') void followLeftOrder(result.shortId);
      return;
    }
    // Nothing was charged, so the rider is back at the review, which pays the same order.
    if (result === 'left') return navigation.goBack();
    if (result !== 'soldOut') return setAttempt(result);
    tellFailure(texts.SlotJustSoldOut);
    navigation.dispatch(StackActions.pop(SCREENS_ABOVE_THE_CHOICE));
  });
  useEffect(() => {
    let isWanted = true;
    void run(() => isWanted);
    return () => {
      isWanted = false;
    };
  }, []);

  const failed = (
    <Frame>
      <PaymentFailedView onTryAgain={onTryAgain} onGoHome={goHome} />
    </Frame>
  );
  if (typeof attempt === 'object') return <Confirming shortId={attempt.shortId} failed={failed} />;
  if (attempt === 'unchecked')
    return (
      <Frame>
        <LoadFailure onRetry={onTryAgain} />
      </Frame>
    );
  if (attempt) return failed;
  return (
    <Frame>
      <Waiting />
    </Frame>
  );
}

/** The backend's status decides what shows, whatever the payment page said. */
function Confirming({ shortId, failed }: { shortId: string; failed: ReactNode }) {
  const [details, setDetails] = useState<TicketBookingDetails>();
  const [wait, setWait] = useState({ round: 0, isLong: false });
  const isPolling = useAwaitConfirmation({ shortId, details, onDetails: setDetails, nudge: wait.round });
  const status = details?.status ?? 'Pending';
  const leave = useEffectEvent(() => {
    ordersOnScreen.delete(shortId);
    if (status === 'Pending') void followLeftOrder(shortId);
  });

  const isVisible = useIsVisible();
  useEffect(() => {
    if (!isVisible) return;
    ordersOnScreen.add(shortId);
    return () => leave();
  }, [shortId, isVisible]);
  useEffect(() => {
    const { round } = wait;
    if (wait.isLong) return;
    // After a refresh, the rider waits two seconds for the outcome rather than another minute.
    const timer = setTimeout(() => setWait({ round, isLong: true }), round === 0 ? PATIENCE_MS : 2000);
    return () => clearTimeout(timer);
  }, [wait]);
  useEffect(() => {
    if (status === 'Booked') finishPurchase(shortId);
    else if (status !== 'Pending') dispatch(orderReached(shortId, 'toPay'));
  }, [status, shortId]);

  if (status !== 'Booked' && status !== 'Pending') return failed;
  if (status === 'Booked' && (wait.isLong || !hasPendingServices(details)))
    return <EventTicketUI ticketDetails={details} isPollingTicketStatus={isPolling} mpDispatch={goHome} />;
  // Back leads home: behind this screen lies the review of what may be paid already.
  return (
    <Frame onBack={goHome}>
      {status === 'Booked' ? (
        <PaymentSuccessView />
      ) : wait.isLong ? (
        <PaymentPendingView
          onRefreshStatus={() => setWait({ round: wait.round + 1, isLong: false })}
          onGoHome={goHome}
        />
      ) : (
        <Waiting textKey={texts.CheckingYourBooking} />
      )}
    </Frame>
  );
}
