import type { PaymentInstrument } from '@/api/entities/money/payments';

/** Stands for cash among the rider's saved ways to pay. */
export const CASH_PAYMENT_ID = 'cash';

interface SavedPaymentMethod {
  cardId: string;
  /** "visa", but also "upi", "wallet" or "netbanking". */
  brand: string;
}

/** All that can pay a ride. */
export type PaymentKind = PaymentInstrument['instrumentType'];

const kindsByBrand = new Map<string, PaymentKind>([
  ['upi', 'UPI'],
  ['wallet', 'Wallet'],
  ['netbanking', 'NetBanking'],
]);

const instruments: Record<PaymentKind, PaymentInstrument> = {
  Cash: { instrumentType: 'Cash' },
  Card: { instrumentType: 'Card', instrumentName: 'DefaultCardType' },
  UPI: { instrumentType: 'UPI' },
  Wallet: { instrumentType: 'Wallet', instrumentName: 'DefaultWalletType' },
  NetBanking: { instrumentType: 'NetBanking' },
};

export const kindOfMethod = ({ cardId, brand }: SavedPaymentMethod): PaymentKind =>
  cardId === CASH_PAYMENT_ID || brand === 'cash' ? 'Cash' : (kindsByBrand.get(brand.toLowerCase()) ?? 'Card');

/** What is saved behind the rider's choice; nothing when that is cash, in either of its forms. */
export const cardOf = <Card extends SavedPaymentMethod>(method: 'Cash' | Card | null | undefined) =>
  method && method !== 'Cash' && kindOfMethod(method) !== 'Cash' ? method : undefined;

/** What a ride is paid with, as the backend takes it. */
export const getPaymentInstrumentFromCustomerCard = (
  method?: SavedPaymentMethod | null,
): PaymentInstrument | undefined => (method ? instruments[kindOfMethod(method)] : undefined);
