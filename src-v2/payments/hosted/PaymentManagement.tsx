/*
 * Opens the payment SDK's management page over a loading screen and follows how it ends. An effect
 * builds the envelope, hands it to the SDK and keeps the outcome: a closed page leads back, a
 * failure offers another try, and a missing SDK gets its own view. The isOpening flag starts each
 * attempt, and an abort signal stops one whose screen has gone.
 */
import { useEffect, useState } from 'react';
import { logEvent } from '@/app/analytics/log-event';
import { selectUserId } from '@/app/rider/user-selectors';
import { goBack } from '@/app/routes/navigate';
import { useIsInFront } from '@/app/routes/use-is-in-front';
import { dispatch, store } from '@/app/store/store';
import { selectAppReadableName, selectNewFeatureFlags } from '@/config/selectors';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { newId } from '@/platform/ids/new-id';
import { NOT_AVAILABLE, VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { buildSetting } from '@/platform/settings/build-settings';
import { loggableText } from '../orders/payment-order';
import { paymentLabels } from '../payment-labels';
import { createCustomerEnvelope, customerApi } from '../sdk/customer';
import { checkAndInitiatePayment, PAYMENT_SERVICE } from '../sdk/initiate-payment-sdk';
import { nextResult } from '../sdk/sdk-event';
import { useKeyboardControllerOff } from '../sdk/use-keyboard-controller-off';
import { hostedTexts } from './hosted-texts';
import { SdkLoading, SdkUnavailable } from './SdkStates';

const ACTION = 'paymentManagement';

async function createEnvelope() {
  const state = store.getState();
  const customerId = selectUserId(state) ?? '';
  // The SDK is initiated while the customer is fetched. Both must succeed, as either failure
  // rejects and ends as 'failed'.
  const [customer] = await Promise.all([
    dispatch(customerApi.endpoints.paymentCustomerGetMut.initiate()).unwrap(),
    checkAndInitiatePayment(selectAppReadableName(state), customerId),
  ]);
  const udf1 = selectNewFeatureFlags(state).enableVantaUPI ? 'vantaupi' : '';
  return createCustomerEnvelope({
    requestId: newId(),
    service: PAYMENT_SERVICE,
    action: ACTION,
    customer: { ...customer, customerId },
    members: { environment: buildSetting('SDK_ENV'), udf1 },
  });
}

/** Shows the SDK's page, unless the rider has left meanwhile, and resolves when it has closed. */
async function openManagement(signal: AbortSignal): Promise<'closed' | 'failed' | 'unavailable'> {
  // Listens before the page is asked for, so that a result that comes at once isn't missed.
  const page = nextResult({ key: 'paymentPage', action: ACTION });
  try {
    const envelope = await createEnvelope();
    // Building the envelope takes time. Without this check the page could open over whatever
    // screen the rider has gone to.
    if (signal.aborted) return 'closed';
    VantaFragmentView.process(JSON.stringify(envelope), 'paymentPage');
    logEvent('VANTASDK_PROCESS', { processPayload: loggableText(envelope), action: ACTION });
    logEvent('VANTASDK_LOG', { ppEvent: 'process_called' });
    const result = await page.result;
    if (result?.errorCode === NOT_AVAILABLE) return 'unavailable';
    return result?.error ? 'failed' : 'closed';
  } catch {
    return 'failed';
  } finally {
    // Runs on every way out, also when the page was never opened, so that no listener is left
    // behind.
    page.cancel();
  }
}

/**
 * Leads to the payment SDK's page of the rider's UPI addresses and saved methods, and back when that closes.
 */
export function PaymentManagement() {
  useKeyboardControllerOff();
  const [end, setEnd] = useState<'closed' | 'failed' | 'unavailable'>();
  const [isOpening, setIsOpening] = useState(true);
  useEffect(() => {
    if (!isOpening) return undefined;
    const shown = new AbortController();
    void openManagement(shown.signal).then(outcome => {
      // The screen has gone or the attempt is over, so its outcome must not touch the state.
      if (shown.signal.aborted) return;
      setEnd(outcome);
      setIsOpening(false);
    });
    return () => shown.abort();
  }, [isOpening]);
  // An SOS that has come in front meanwhile stays there.
  const isInFront = useIsInFront();
  useEffect(() => {
    // While another screen is in front, goBack would close that one. The effect runs again when
    // this one is in front.
    if (end === 'closed' && isInFront) goBack();
  }, [end, isInFront]);

  return (
    <Screen titleKey={paymentLabels.PaymentManagement}>
      {(!end || end === 'closed') && <SdkLoading />}
      {end === 'unavailable' && <SdkUnavailable />}
      {end === 'failed' && (
        <StateView
          testID="payment-management-failed"
          icon="alert"
          isFailure
          titleKey={hostedTexts.SomethingWentWrong}
          descriptionKey={hostedTexts.UnableToLoadPaymentManagement}
          action={{
            textKey: hostedTexts.TryAgain,
            testID: 'retry-button',
            isLoading: isOpening,
            // Leaves the outcome at 'failed', so the view stays with a loading button until the
            // new attempt ends.
            onPress: () => setIsOpening(true),
          }}
        />
      )}
    </Screen>
  );
}
