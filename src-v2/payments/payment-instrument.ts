import type { PaymentInstrument } from '@/api/entities/money/payments';

/** Stands for cash among the rider's saved ways to pay. */
export const CASH_PAYMENT_ID = 'cash';

interface SavedPaymentMethod {
  cardId: string;
  /** "visa", but also "upi", "wallet" or "netbanking". */
  brand: string;
}

const instrumentsByBrand: Readonly<Record<string, PaymentInstrument>> = {
  upi: { instrumentType: 'UPI' },
  wallet: { instrumentType: 'Wallet', instrumentName: 'DefaultWalletType' },
  netbanking: { instrumentType: 'NetBanking' },
};

/** What a ride is paid with, as the backend takes it. */
export function getPaymentInstrumentFromCustomerCard(
  method?: SavedPaymentMethod | null,
): PaymentInstrument | undefined {
  if (!method) return undefined;
  const { cardId, brand } = method;
  if (cardId === CASH_PAYMENT_ID || brand === 'cash') return { instrumentType: 'Cash' };
  const kind = brand.toLowerCase();
  const known = Object.hasOwn(instrumentsByBrand, kind) ? instrumentsByBrand[kind] : undefined;
  return known ?? { instrumentType: 'Card', instrumentName: 'DefaultCardType' };
}
