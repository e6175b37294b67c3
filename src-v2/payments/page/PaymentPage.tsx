/*
 * Draws the checkout over the app: the amount, what is bought, the order number, and a footer that
 * changes with the stage of the payment. The stage and every action come from `usePaymentPage`;
 * the components here hold no state and only turn a stage into a notice and a button. A press goes
 * to the hook, which moves the stage or reports an outcome through `onFinish`. The back arrow, the
 * leave button and the device's back press share one function, so they end the payment in the same
 * way.
 */
import { type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import type { LineIconName } from '@/design/icons/line-icons';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import type { AnyTextKey } from '@/i18n/translate';
import type { SdkOutcome } from '@/platform/payment-sdk/payment-sdk';
import { OverlayPage } from '../sdk/OverlayPage';
import { ProductSummary } from './ProductSummary';
import { pageTexts } from './page-texts';
import { type PageOrder, type PageStage, usePaymentPage } from './use-payment-page';

/**
 * A stage without an entry, "checking" or "ready", shows no notice. A new stage in which the rider
 * is stuck needs an entry here and perhaps its own button in the footer.
 */
const notices: Partial<Record<PageStage, AnyTextKey>> = {
  offline: pageTexts.PaymentPageOffline,
  blocked: pageTexts.PaymentPageBlocked,
  noLink: pageTexts.PaymentPageNoLink,
  paying: pageTexts.PaymentPageWaiting,
};

function SecureMark() {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-1 px-2.5 h-7 rounded-full bg-successSoft')}>
      <LineIcon name="lock" size={14} color={theme.success} />
      <Text textKey={pageTexts.PaymentPageSecure} type="body-7" tone="success" />
    </View>
  );
}

/**
 * The app's name is passed to both texts, though only the one on privacy has a {0} to put it in.
 */
function Assurance({ icon, textKey }: { icon: LineIconName; textKey: AnyTextKey }) {
  const theme = useTheme();
  const appName = useAppSelector(selectAppReadableName);
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <LineIcon name={icon} size={18} color={theme.muted} />
      <Text textKey={textKey} args={[appName]} type="body-4" tone="muted" style={theme.style('flex-1')} />
    </View>
  );
}

/**
 * The tone names both a theme colour and a background class, so "danger" gives `theme.danger` and
 * `bg-dangerSoft`; another tone needs both to exist. The alert role with the assertive setting has
 * a screen reader announce the notice as soon as it appears.
 */
function Notice({ textKey, isProblem }: { textKey: AnyTextKey; isProblem: boolean }) {
  const theme = useTheme();
  const tone = isProblem ? 'danger' : 'info';
  return (
    <View
      role="alert"
      aria-live="assertive"
      style={theme.style(`flex-row items-center gap-3 p-3 mb-1 rounded-2xl bg-${tone}Soft`)}
    >
      <LineIcon name={isProblem ? 'alert' : 'clock'} size={20} color={theme[tone]} />
      <Text textKey={textKey} type="body-5" tone={tone} style={theme.style('flex-1')} />
    </View>
  );
}

interface PaymentPageProps {
  order: PageOrder;
  amount: number;
  currency: string;
  /**
   * Either a plain text or rows as JSON, which `ProductSummary` tells apart. Without it, or with
   * an empty text, that section is left out.
   */
  summary?: string;
  /** Is set to the function that a back press calls. */
  backRef: Ref<() => void>;
  /**
   * Gets how the payment ended, as far as the page can tell: settled, pending, left by the rider,
   * or without a link. The page doesn't remove itself; whoever opened it holds the function that
   * closes it.
   */
  onFinish: (outcome: SdkOutcome) => void;
}

/** The checkout: who is paid, how much and for what. "Pay" leads on to the payment provider. */
export function PaymentPage({ order, amount, currency, summary, backRef, onFinish }: PaymentPageProps) {
  const theme = useTheme();
  const { stage, pay, retry, goBack } = usePaymentPage(order, onFinish);
  // Has no dependency list, so the ref is set anew after each render and a back press runs the
  // latest `goBack`.
  useImperativeHandle(backRef, () => goBack);
  const price = amountText(amount, currency);
  const notice = notices[stage];

  // "Pay" also stays for "blocked", so that the rider can try again once pop-ups are allowed.
  // While the order is checked or being paid the same button shows that it is loading. "Retry"
  // goes back to "checking", so an order is asked about again before it is offered for payment.
  const footer = (
    <>
      {notice && <Notice textKey={notice} isProblem={stage !== 'paying'} />}
      {stage === 'noLink' ? (
        <Button textKey={pageTexts.PaymentPageLeave} eventName="payment_page_leave" onPress={goBack} />
      ) : stage === 'offline' ? (
        <Button textKey="Retry" eventName="payment_page_retry" onPress={retry} />
      ) : (
        <Button
          textKey={pageTexts.PaymentPagePay}
          args={[price]}
          prefix={<LineIcon name="lock" size={18} color={theme.onPrimary} />}
          isLoading={stage === 'checking' || stage === 'paying'}
          testID="payment_page_pay"
          onPress={pay}
        />
      )}
    </>
  );

  return (
    <OverlayPage
      testID="payment-page"
      titleKey={pageTexts.PaymentPageTitle}
      headerAction={<SecureMark />}
      background="page"
      onBack={goBack}
      footer={footer}
    >
      <View style={theme.style('rounded-3xl bg-surface border border-line')}>
        <View style={theme.style('items-center px-4 pt-5 pb-6')}>
          <EditionLogo />
          <Text textKey={pageTexts.PaymentPageAmount} type="body" tone="muted" style={theme.style('mt-3')} />
          <Text textWithoutTranslation={price} type="title-800" style={{ fontSize: 44, lineHeight: 56 }} />
        </View>
        {!!summary && (
          <View style={theme.style('border-t border-line')}>
            <ProductSummary summary={summary} />
          </View>
        )}
        <View style={theme.style('flex-row justify-between gap-4 p-4 border-t border-line')}>
          <Text textKey={pageTexts.PaymentPageOrderNumber} type="body-4" tone="muted" />
          <Text
            textWithoutTranslation={order.orderId}
            type="body-5"
            selectable
            style={theme.style('shrink')}
          />
        </View>
      </View>
      {stage !== 'noLink' && (
        <View style={theme.style('gap-3 px-4 pt-5')}>
          <Assurance icon="card" textKey={pageTexts.PaymentPageNextStep} />
          <Assurance icon="lock" textKey={pageTexts.PaymentPagePrivacy} />
        </View>
      )}
    </OverlayPage>
  );
}
