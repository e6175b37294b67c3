import { StackActions, useNavigation } from '@react-navigation/native';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { usePolling } from '@/app/async/use-polling';
import { navigate } from '@/app/routes/navigate';
import type { ScreenProps } from '@/app/routes/screen-params';
import { useIsVisible } from '@/app/session/use-is-visible';
import { dispatch } from '@/app/store/store';
import { FETCH_TICKET_POLLING_INTERVAL } from '@/config/shared-constants';
import { LoadFailure } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { tellFailure } from '@/design/toast/tell-failure';
import { ordersOnScreen } from '@/payments/orders/follow-left';
import { orderReached } from '@/payments/orders/orders-slice';
import { asPurchase } from '@/payments/orders/purchase';
import { useKeyboardControllerOff } from '@/payments/sdk/use-keyboard-controller-off';
import { tellUnpaid } from '@/transit/booking/result/follow-left-order';
import { productWord } from '@/transit/booking/result/product';
import { eventsTexts as texts } from '../events-texts';
import { hasPendingServices } from '../tickets/awaiting';
import { type Attempt, bookAndPay, finishPurchase } from './book-and-pay';
import { followLeftOrders } from './follow-left-orders';
import {
  EarlierPaymentView,
  EventTicketUI,
  PaymentFailedView,
  PaymentPendingView,
  PaymentSuccessView,
  Waiting,
} from './ResultViews';
import { standingOfTickets, type TicketsStanding } from './tickets-standing';

const PATIENCE_MS = 60_000;
/** By then the bank has mostly told of a payment that was made before its page closed. */
const UNPAID_AFTER_MS = 5000;
/** This screen and the review. Both close when a slot is sold out, so that the rider can choose anew. */
const SCREENS_ABOVE_THE_CHOICE = 2;

const goHome = () => navigate('homeTab_homeScreen');

const Frame = (props: { onBack?: () => void; children: ReactNode }) => (
  <Screen titleKey={texts.EventPaymentTitle} {...props} />
);

/** Books, lets the rider pay, and shows how it ended. Each try is one attempt of its own. */
export function PaymentView(purchase: ScreenProps<'PaymentView'>) {
  const [{ tries, isAnother }, setTry] = useState({ tries: 0, isAnother: false });
  useKeyboardControllerOff();
  const tryAgain = (forMore = isAnother) => setTry({ tries: tries + 1, isAnother: forMore });
  return (
    <Paying
      key={tries}
      {...purchase}
      isAnother={isAnother}
      onTryAgain={() => tryAgain()}
      onBuyMore={() => tryAgain(true)}
    />
  );
}

interface PayingProps extends ScreenProps<'PaymentView'> {
  isAnother: boolean;
  onTryAgain(): void;
  onBuyMore(): void;
}

function Paying({ onTryAgain, onBuyMore, ...purchase }: PayingProps) {
  const navigation = useNavigation();
  const [attempt, setAttempt] = useState<Attempt>();

  const run = useEffectEvent(async (isWanted: () => boolean) => {
    const result = await asPurchase(() => bookAndPay(purchase, isWanted));
    if (!isWanted()) return followLeftOrders();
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
      followLeftOrders();
    };
  }, []);

  const failed = (
    <Frame>
      <PaymentFailedView isAsked={attempt !== 'notBooked'} onTryAgain={onTryAgain} onGoHome={goHome} />
    </Frame>
  );
  function tryAgainLater() {
    tellUnpaid(productWord(false));
    navigation.goBack();
  }
  if (typeof attempt === 'object' && attempt.earlier)
    return (
      <Frame>
        <EarlierPaymentView
          isBought={attempt.earlier === 'bought'}
          onShow={() => setAttempt({ shortId: attempt.shortId })}
          onBuyMore={onBuyMore}
        />
      </Frame>
    );
  if (typeof attempt === 'object')
    return <Confirming shortId={attempt.shortId} failed={failed} onUnpaid={tryAgainLater} />;
  if (attempt === 'unchecked')
    return (
      <Frame>
        {/* It may open the payment page, which only a press should do. */}
        <LoadFailure onRetry={onTryAgain} onOwnRetry="never" />
      </Frame>
    );
  if (attempt) return failed;
  return (
    <Frame>
      <Waiting />
    </Frame>
  );
}

interface ConfirmingProps {
  shortId: string;
  failed: ReactNode;
  /** The rider has closed the bank's page without paying. */
  onUnpaid(): void;
}

/** What the backend says decides what shows, whatever the payment page said. */
function Confirming({ shortId, failed, onUnpaid }: ConfirmingProps) {
  const [standing, setStanding] = useState<TicketsStanding>({ is: 'underWay' });
  const [wait, setWait] = useState({ round: 0, isLong: false });
  const [openedAt] = useState(Date.now);
  const booking = standing.is === 'bought' ? standing.booking : undefined;
  const hasFailed = standing.is === 'void' || standing.is === 'unpaid';
  const isPolling = !hasFailed && (!booking || hasPendingServices(booking));

  function take(found: TicketsStanding) {
    // A call that failed takes back nothing that an earlier one has told.
    if (found.is === 'notKnown') return;
    if (found.is === 'unpaid' && !found.wasDeclined) {
      if (Date.now() - openedAt > UNPAID_AFTER_MS) onUnpaid();
      return;
    }
    if (found.is === 'bought') finishPurchase(shortId);
    else if (found.is === 'void' || found.is === 'unpaid') dispatch(orderReached(shortId, 'toPay'));
    setStanding(found);
  }
  usePolling({
    enable: isPolling,
    params: shortId,
    callApiFn: standingOfTickets,
    pollingInterval: FETCH_TICKET_POLLING_INTERVAL,
    forceRefetchDeps: [wait.round],
    postApiCall: take,
  });

  const isVisible = useIsVisible();
  useEffect(() => {
    if (!isVisible) return;
    ordersOnScreen.add(shortId);
    return () => {
      ordersOnScreen.delete(shortId);
      followLeftOrders();
    };
  }, [shortId, isVisible]);
  useEffect(() => {
    const { round } = wait;
    if (wait.isLong) return;
    // After a refresh, the rider waits two seconds for the outcome rather than another minute.
    const timer = setTimeout(() => setWait({ round, isLong: true }), round === 0 ? PATIENCE_MS : 2000);
    return () => clearTimeout(timer);
  }, [wait]);

  if (hasFailed) return failed;
  if (booking && (wait.isLong || !hasPendingServices(booking)))
    return <EventTicketUI ticketDetails={booking} isPollingTicketStatus={isPolling} mpDispatch={goHome} />;
  // Back leads home: behind this screen lies the review of what may be paid already.
  return (
    <Frame onBack={goHome}>
      {booking ? (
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
