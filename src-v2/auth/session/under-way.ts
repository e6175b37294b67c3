import { hasPendingRequests } from '@/app/http/connection/pending-requests';
import type { AppState } from '@/app/store/store';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { selectIsPaymentOpen } from '@/payments/orders/open-orders-slice';

const texts = defineTexts({
  PaymentProcessing: 'Payment processing',
  NotSentYet: 'Ratings or reports not sent yet',
});

type Check = (state: AppState) => AnyTextKey | false;

const checks: Check[] = [
  state => selectIsPaymentOpen(state) && texts.PaymentProcessing,
  () => hasPendingRequests() && texts.NotSentYet,
];

const lastSteps: (() => unknown)[] = [];

/**
 * For features that are built on the sign-in: names what the rider has under way and would cut short by logging out.
 * `lastStep` is taken before they do, since the backend listens to nobody who has left.
 */
export function addUnderWay(check: Check, lastStep?: () => unknown) {
  checks.push(check);
  if (lastStep) lastSteps.push(lastStep);
}

export const takeLastSteps = () => Promise.all(lastSteps.map(step => step()));

export const namesOfUnderWay = (state: AppState) => [...new Set(checks.flatMap(check => check(state) || []))];
