import type { PaymentInstrument, RideCardInfo } from '@/api/entities/money/payments';
import { getTranslationString } from '@/i18n/translate';

export const getInstrumentBrand = (cardInfo?: RideCardInfo, instrument?: PaymentInstrument): string =>
  cardInfo?.cardBrand ||
  (instrument && ('instrumentName' in instrument ? instrument.instrumentName : instrument.instrumentType)) ||
  '';

/** "Visa ...4242", "Upi". A card or wallet of no named kind is "Card" or "Wallet". */
export function getInstrumentLabel(cardInfo?: RideCardInfo, instrument?: PaymentInstrument) {
  const brand = getInstrumentBrand(cardInfo, instrument).replace(/^Default(\w+)Type$/, '$1');
  if (brand === 'Cash') return getTranslationString('Cash');
  const digits = cardInfo?.cardLastFourDigits;
  return [brand.charAt(0).toUpperCase() + brand.slice(1).toLowerCase(), digits && `...${digits}`]
    .filter(Boolean)
    .join(' ');
}
