import type { CustomerCard } from '@/app/rider/rider-record';
import type { useTranslate } from '@/i18n/translate';
import { CASH_PAYMENT_ID, kindOfMethod, type PaymentKind } from '../payment-instrument';
import { cardLabel } from './card-label';

interface MethodLook {
  icon: 'cash' | 'card';
  name: string;
  /** The name beside the brand's picture. */
  short: string;
}

type Translate = ReturnType<typeof useTranslate>;

const namedByBrand = ({ brand }: CustomerCard): MethodLook => {
  const name = brand.toUpperCase();
  return { icon: 'card', name, short: name };
};

/** How each way to pay is shown where the rider chooses one, or reads what they have chosen. */
const looks: Record<PaymentKind, (method: CustomerCard, t: Translate) => MethodLook> = {
  Cash: (_, t) => ({ icon: 'cash', name: t('Cash'), short: t('Cash') }),
  Card: ({ last4 = '', brand }) => ({ icon: 'card', name: cardLabel(last4, brand), short: last4 }),
  UPI: namedByBrand,
  Wallet: namedByBrand,
  NetBanking: namedByBrand,
};

export function lookOfMethod(method: 'Cash' | CustomerCard, t: Translate): MethodLook {
  const saved = method === 'Cash' ? { cardId: CASH_PAYMENT_ID, brand: 'cash' } : method;
  return looks[kindOfMethod(saved)](saved, t);
}
