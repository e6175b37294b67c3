/*
 * Turns the fare items of a finished ride into invoice rows and splits a ride's total into its
 * parts. In getInvoiceFare the items may first be folded into the base fare, depending on the
 * edition. Then a row is made from an item's known kind or, failing that, from its code, the night
 * charge is added, and the rows are sorted. The two functions at the end are plain arithmetic on
 * their arguments.
 */
import type { FareBreakupAPIEntity } from '@/api/entities/money/money';
import { traitOf } from '@/config/editions/trait-of';
import { defineTexts } from '@/i18n/define-texts';
import type { TextKey } from '@/i18n/english';
import { formatCurrencyAmount, getCurrency, getCurrencyApiType } from '@/i18n/formats/money';
import { getTranslationString } from '@/i18n/translate';
import { getFareType } from './fare-kinds';
import { type FareItem, type FareLine, getFare, getNightCharges, priceOf } from './fare-lines';

/**
 * The usual ones of the items that go by their code. The key is the code's words,
 * SERVICE_CHARGE is `ServiceCharge`.
 */
const itemTexts: Partial<Record<string, TextKey>> = defineTexts({
  ServiceCharge: 'Service Charge',
  PlatformFee: 'Platform Fee',
  CustomerSelectedFare: 'Customer Selected Fare',
  WaitingCharges: 'Waiting Charges',
  WaitingOrPickupCharges: 'Waiting Or Pickup Charges',
  TimeBasedFare: 'Time Based Fare',
  DistBasedFare: 'Dist Based Fare',
  ExtraDistanceFare: 'Extra Distance Fare',
  CancellationCharges: 'Cancellation Charges',
  RideVat: 'Ride Vat',
  TollVat: 'Toll Vat',
  TollCharge: 'Toll Charge',
});

/**
 * Charges that lose their own row and are added to BASE_FARE. HIDDEN spreads this list, so a code
 * added here also leaves the rows and isn't counted twice.
 */
const FOLDED = [
  'EXTRA_DISTANCE_FARE',
  'NIGHT_SHIFT_CHARGE',
  'PICKUP_CHARGES',
  'DEAD_KILOMETER_FARE',
  'SERVICE_CHARGE',
  'PLATFORM_FEE',
  'CGST',
  'SGST',
];
/**
 * The three codes named here are dropped without being added to the base fare.
 */
const HIDDEN = [...FOLDED, 'TOTAL_FARE', 'BASE_DISTANCE_FARE', 'FIXED_GOVERNMENT_RATE'];

function foldIntoBaseFare(items: readonly FareBreakupAPIEntity[]): FareItem[] {
  // With BASE_FARE 50, SERVICE_CHARGE 3 and CGST 2, this is 5, and the base fare's row below
  // becomes 55. That row gets a copied price, so the received items stay as they were.
  const folded = items.reduce((sum, item) => sum + (FOLDED.includes(item.description) ? item.amount : 0), 0);
  return items
    .filter(({ description }) => !HIDDEN.includes(description))
    .map(({ description, amountWithCurrency: price }) => ({
      description,
      amountWithCurrency: description === 'BASE_FARE' ? { ...price, amount: price.amount + folded } : price,
    }));
}

/** An item that the table doesn't know is named after its code: RIDE_TIP reads "Ride Tip". */
function genericLine({
  description,
  amountWithCurrency: { amount, currency },
}: FareItem): FareLine | undefined {
  if (amount === 0) return undefined;
  // Empty pieces go, so that a doubled underscore doesn't leave a double space in the label.
  const words = description
    .split('_')
    .filter(Boolean)
    .map(word => word.charAt(0) + word.slice(1).toLowerCase());
  const textKey = itemTexts[words.join('')];
  // The number is formatted without its sign, because the minus goes before the currency: first
  // "-", then the currency, then the digits.
  const number = formatCurrencyAmount(Math.abs(amount), getCurrencyApiType(currency), 2);
  return {
    title: description,
    key: textKey ? getTranslationString(textKey) : words.join(' '),
    amountText: `${amount < 0 ? '-' : ''}${getCurrency(currency)}${number}`,
    extraDetail: '',
  };
}

/** The lines of a finished ride's invoice, in their order. */
export function getInvoiceFare(
  received: readonly FareBreakupAPIEntity[],
  appName: string,
  isPetRide = false,
) {
  const items: readonly FareItem[] = traitOf(appName, 'foldsChargesIntoBaseFare')
    ? foldIntoBaseFare(received)
    : received;
  const lineOf = (item: FareItem) => {
    const { name } = getFareType(item.description);
    // getFare takes the first item with a matching code. Given just this one, two items with the
    // same code get a row each with their own amounts.
    return name === 'NONE' ? genericLine(item) : getFare([item], name, isPetRide);
  };
  const orderOf = ({ title }: FareLine) => getFareType(title).invoiceOrder;
  // After folding, the night charge is no longer among the items, so getNightCharges adds nothing.
  // The sort is stable: rows with an equal invoiceOrder keep the order in which they came.
  return [...items.map(lineOf), getNightCharges(items, true)]
    .filter((line): line is FareLine => !!line?.key)
    .sort((a, b) => orderOf(a) - orderOf(b));
}

/** A ride's total, split into fare, VAT and toll. Amounts aren't rounded here. */
export function getFerroxInvoiceFareBreakdown(items: readonly FareItem[], totalAmount: number) {
  const currency = items[0]?.amountWithCurrency.currency || 'EUR';
  const amountOf = (description: string) => priceOf(items, description)?.amount || 0;
  const [rideVat, tollVat, tollCharge] = [
    amountOf('RIDE_VAT'),
    amountOf('TOLL_VAT'),
    amountOf('TOLL_CHARGE'),
  ];
  // Of a total of 100 with ride VAT 7, toll VAT 1 and toll 12, net is 80, and amountWithVatOnly is
  // 87.
  const net = totalAmount - (rideVat + tollVat + tollCharge);
  return {
    amountWithoutVat: Math.max(0, net),
    amountWithVatOnly: net + rideVat,
    rideVat,
    tollVat,
    tollCharge,
    combinedFareLabel: getTranslationString('RideFare'),
    additionalFares: [
      { key: 'Toll VAT', amount: tollVat, currency },
      { key: 'Toll Charge', amount: tollCharge, currency },
    ].filter(({ amount }) => amount > 0),
    totalAmount,
    currency,
  };
}

export type FerroxInvoiceBreakdown = ReturnType<typeof getFerroxInvoiceFareBreakdown>;

/** What a ride costs after its offers. Before it has ended, that is its estimated fare. */
export function getOfferAdjustedFare(
  computedPrice: number | null | undefined,
  estimatedFare: number,
  amountSaved?: number | null,
  finalOfferFare?: number | null,
): number {
  // A computed price of 0 counts as a price; the estimate stands in just for null or undefined.
  const fare = computedPrice ?? estimatedFare;
  // Without a saving, finalOfferFare is ignored too. A fare of 200 with 30 saved gives 170, unless
  // finalOfferFare names another sum; 250 saved gives 0.
  return amountSaved ? (finalOfferFare ?? Math.max(0, fare - amountSaved)) : fare;
}
