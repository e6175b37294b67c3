import { screen } from '@testing-library/react-native';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { eventually, pass } from './time';

/**
 * Goes back from the payment page, if it is open. Until it is closed, every other purchase
 * waits, also that of the next test.
 */
export async function closePaymentPage() {
  VantaFragmentView.onBackPressed('paymentPage');
  await eventually(() => expect(screen.queryByTestId('payment_page_pay')).toBeNull());
  await pass(3000);
}
