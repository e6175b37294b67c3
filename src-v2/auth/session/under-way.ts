import { hasPendingRequests } from '@/app/http/connection/pending-requests';
import type { AppState } from '@/app/store/store';
import { defineTexts } from '@/i18n/define-texts';
import type { AnyTextKey } from '@/i18n/translate';
import { selectOpenCharge } from '@/payments/dues/open-charge';
import { selectIsPaymentOpen } from '@/payments/orders/orders-slice';

const texts = defineTexts({
  PaymentProcessing: 'Payment processing',
  NotSentYet: 'Ratings or reports not sent yet',
});

type Check = (state: AppState) => AnyTextKey | false;

const checks: Check[] = [
  state => (selectIsPaymentOpen(state) || !!selectOpenCharge(state)?.isWithBank) && texts.PaymentProcessing,
  () => hasPendingRequests() && texts.NotSentYet,
];

const lastSteps: (() => unknown)[] = [];

/**
 * Lets a feature name what the rider has under way and would cut short by logging out. `lastStep` runs
 * before the logout, because the backend accepts nothing from the rider after it.
 */
export function addUnderWay(check: Check, lastStep?: () => unknown) {
  checks.push(check);
  if (lastStep) lastSteps.push(lastStep);
}

export const takeLastSteps = () => Promise.all(lastSteps.map(step => step()));

export const namesOfUnderWay = (state: AppState) => [...new Set(checks.flatMap(check => check(state) || []))];
