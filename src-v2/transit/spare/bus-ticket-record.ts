/*
 * Turns a journey leg into the flat record of a printed bus ticket, mixing the leg's bus details
 * with the operator's fixed words. Each missing detail has a fallback, so an undefined leg still
 * gives a complete record with empty texts, no fares and a price of 0.00.
 */
import type { LegInfo } from '@/api/entities/transit/journeys';
import { busExtrasOf } from '../legs/leg-extras';
import { nameOfCategory } from '../legs/passengers/CategorySelector';

/** The operator's own words, the same in every language. */
const OPERATOR = {
  currency: 'ரூ.',
  header: 'மா. போ. க. (சென்னை)',
  footer: { line1: 'மோட்டார் வாகன', line2: 'விதிகளுக்குட்பட்டது' },
};

/** A bus ticket as the operator prints it, with the phone's own time. */
export function createTicketDataFromLegInfo(leg: LegInfo | undefined) {
  const bus = busExtrasOf(leg);
  const createdAt = new Date(bus?.ticketsCreatedAt?.[0] ?? Date.now());
  // toISOString writes UTC, so the time is shifted first to make it read as the phone's clock. At
  // an offset of -330 minutes, 14:05 is 08:35 UTC; subtracting the negative offset adds 5.5 hours,
  // and the text says 14:05 again.
  const offsetMs = createdAt.getTimezoneOffset() * 60_000;
  const [day = '', time = ''] = new Date(createdAt.getTime() - offsetMs).toISOString().split('T');
  const [year, month, date] = day.split('-');
  const [code1 = '', code2 = '', code3 = '', code4 = ''] = bus?.alternateShortNames ?? [];
  const { originStop: from, destinationStop: to } = bus ?? {};
  return {
    busNumber: bus?.routeName ?? '',
    ticketNumber: bus?.ticketNo?.[0] ?? '',
    date: `${month}/${Number(date)}/${year}`,
    time: time.slice(0, 5),
    routeCodes: { code1, code2, code3, code4 },
    route: {
      sourceInEnglish: from?.name ?? '',
      destinationInEnglish: to?.name ?? '',
      sourceInTamil: from?.regionalName ?? '',
      destinationInTamil: to?.regionalName ?? '',
    },
    fare: (bus?.categories ?? [])
      .filter(category => category.categorySelectedQuantity)
      .map(category => {
        const quantity = category.categorySelectedQuantity ?? 0;
        // The price after any reduction counts for the total; the initial price is only passed
        // along.
        const unitPrice = category.categoryOfferedPrice?.amount ?? 0;
        return {
          quantity,
          unitPrice,
          categoryInitialPrice: category.categoryPrice?.amount ?? 0,
          name: nameOfCategory(category),
          total: quantity * unitPrice,
        };
      }),
    serviceTierType: bus?.selectedServiceTier?.serviceTierName ?? '',
    busConductorId: bus?.busConductorId ?? '',
    busDriverId: bus?.busDriverId ?? '',
    price: { amount: (leg?.totalFare?.amount ?? 0).toFixed(2), currency: OPERATOR.currency },
    header: { tamil: OPERATOR.header, subtitle: from?.name ?? '' },
    footer: OPERATOR.footer,
  };
}
