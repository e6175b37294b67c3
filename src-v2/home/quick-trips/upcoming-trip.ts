import { defineTexts } from '@/i18n/define-texts';
import { formatDateTime } from '@/i18n/formats/dates';
import { amountText } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { typeOfVehicle } from '@/transit/modes/modes';
import type { QuickTripSuggestion } from './quick-trip-suggestions';

const texts = defineTexts({ AroundTime: 'AROUND {0}' });

/** "12TH MAIN" as "12th Main". A name in small and capital letters is right as it is: "MG Road". */
export const toTitleCase = (text: string) =>
  /[a-z]/.test(text) && /[A-Z]/.test(text)
    ? text
    : text.toLowerCase().replace(/\b\w/g, first => first.toUpperCase());

/** What a card shows of a trip that the rider is likely to take. */
export function toUpcomingTrip(suggestion: QuickTripSuggestion, index: number) {
  const { variant, lastBookedAt, directBooking } = suggestion;
  const { vehicleType, fromStop, toStop, fare } = directBooking;
  return {
    id: String(index),
    mode: typeOfVehicle(vehicleType),
    variant,
    timeLabel: getTranslationString(texts.AroundTime, [formatDateTime(lastBookedAt, 'h:mmA')]),
    origin: toTitleCase(fromStop.name),
    destination: toTitleCase(toStop.name),
    fare: fare === undefined ? '' : amountText(fare),
  };
}
export type UpcomingTrip = ReturnType<typeof toUpcomingTrip>;
