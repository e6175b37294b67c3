import { openPaymentWindow } from '@/platform/payment-sdk/payment-window';

/** The last step of a payment, at the provider's. The mock backend puts its test methods here. */
export const paymentProvider = { open: openPaymentWindow };
