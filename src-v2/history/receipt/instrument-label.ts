/*
 * Names the means of payment of a ride, as a raw brand or as a label to show.
 */
import type { BookedInstrument, RideCardInfo } from '@/api/entities/money/payments';
import { getTranslationString } from '@/i18n/translate';

export function getInstrumentBrand(cardInfo?: RideCardInfo, instrument?: BookedInstrument): string {
  // The card's own brand wins over the booked instrument.
  if (cardInfo?.cardBrand) return cardInfo.cardBrand;
  if (!instrument || instrument.instrumentType === 'NotKnown') return '';
  return 'instrumentName' in instrument ? instrument.instrumentName : instrument.instrumentType;
}

/** "Visa ...4242", "Upi". A card or wallet of no named kind is "Card" or "Wallet". */
export function getInstrumentLabel(cardInfo?: RideCardInfo, instrument?: BookedInstrument) {
  const brand = getInstrumentBrand(cardInfo, instrument).replace(/^Default(\w+)Type$/, '$1');
  if (brand === 'Cash') return getTranslationString('Cash');
  const digits = cardInfo?.cardLastFourDigits;
  // 'VISA' becomes "Visa". An empty brand or absent digits are filtered out, so no stray space
  // remains.
  return [brand.charAt(0).toUpperCase() + brand.slice(1).toLowerCase(), digits && `...${digits}`]
    .filter(Boolean)
    .join(' ');
}
