/*
 * Turns the fare items of an option into the lines of its rate card. getEstimatesFares gathers
 * what the helpers give for charges, waiting, night, discount and offer, in the order of display.
 * A helper with nothing to tell gives undefined, which is dropped at the end, together with rows
 * that the edition hides. The clock matters just for the night line, and there only without a
 * pickup time.
 */
import { isTimeBetweenUsingSecond } from '@/app/time/time-of-day';
import { getTranslationString } from '@/i18n/translate';
import { resolveAppliedOffer } from '@/offers/fares/offer-fares';
import type { PricingItem } from '../search/pricing/pricing-item';
import { type FareTypes, fareTexts, fareTypesInOrder } from './fare-kinds';
import {
  type FareItem,
  type FareLine,
  getFare,
  getNightCharges,
  moneyText,
  nightWindowOf,
  noteLine,
  percentText,
  priceOf,
  rowLine,
} from './fare-lines';

/** What the lines of an option depend on besides its fare items. */
export interface EstimateTerms
  extends Pick<PricingItem, 'businessDiscountInfo' | 'personalDiscountInfo' | 'offerInfo'> {
  isRoundTrip?: boolean;
  /** ISO time; by default now. */
  pickupTime?: string;
  isPetRide?: boolean;
  /**
   * Anything but BUSINESS, also undefined, leads to the personal discount.
   */
  selectedTripType?: 'PERSONAL' | 'BUSINESS';
  selectedOfferId?: string | null;
  /** The codes of the rows that the edition shows; without a list, all. */
  rateCardVisibleKeys?: readonly string[];
}

/**
 * Sorted out by name: a new kind with DISCOUNT in its code gets no row among the charges and has
 * to be added to discountLine.
 */
const chargeKinds = fareTypesInOrder.filter(kind => !kind.includes('DISCOUNT'));

/** Whether the ride begins in the hours of the night charge. */
export function isAtNight(items: readonly FareItem[], pickupTime?: string) {
  const { start, end } = nightWindowOf(items);
  const at = pickupTime ? Date.parse(pickupTime) : undefined;
  return start !== undefined && end !== undefined && isTimeBetweenUsingSecond(start, end, at);
}

/**
 * Shows one of the two distance rates. With 14 and 11 for a round trip, a round trip shows 11 and
 * other rides 14; a round trip without a rate of its own keeps 14.
 */
function chargeLines(items: readonly FareItem[], { isRoundTrip, isPetRide }: EstimateTerms) {
  const hasRoundTripRate = isRoundTrip && !!priceOf(items, 'PLANNED_PER_KM_CHARGE_ROUND_TRIP');
  const otherRate: FareTypes = hasRoundTripRate
    ? 'PLANNED_PER_KM_CHARGE'
    : 'PLANNED_PER_KM_CHARGE_ROUND_TRIP';
  return chargeKinds.filter(kind => kind !== otherRate).map(kind => getFare(items, kind, isPetRide));
}

function nightLine(items: readonly FareItem[], pickupTime?: string) {
  const isCharged = isAtNight(items, pickupTime) && (priceOf(items, 'NIGHT_SHIFT_CHARGE')?.amount ?? 0) > 0;
  return isCharged ? getNightCharges(items, false) : undefined;
}

/**
 * Free minutes are worth a note only where further waiting costs something, so both values must be
 * there and not zero.
 */
function waitingNote(items: readonly FareItem[]) {
  const minutes = priceOf(items, 'FREE_WAITING_TIME_IN_MINUTES')?.amount;
  if (!minutes || !priceOf(items, 'WAITING_CHARGE_RATE_PER_MIN')?.amount) return undefined;
  return noteLine(getTranslationString(fareTexts.FreeWaitingMinutesNote, [minutes]));
}

/**
 * A percentage from the terms wins over the fare item; 0 or none falls back to the item.
 */
const percentLine = (items: readonly FareItem[], kind: FareTypes, percent = 0) =>
  percent > 0 ? rowLine(kind, percentText(percent)) : getFare(items, kind);

/**
 * Tries the percentage of the terms, then the percentage item, and last the fixed amount.
 */
const getBusinessDiscount = (items: readonly FareItem[], info: EstimateTerms['businessDiscountInfo']) =>
  percentLine(items, 'BUSINESS_DISCOUNT_PERCENTAGE', info?.businessDiscountPercentage) ??
  getFare(items, 'BUSINESS_DISCOUNT');

const discountLine = (items: readonly FareItem[], terms: EstimateTerms) =>
  terms.selectedTripType === 'BUSINESS'
    ? getBusinessDiscount(items, terms.businessDiscountInfo)
    : percentLine(
        items,
        'PERSONAL_DISCOUNT_PERCENTAGE',
        terms.personalDiscountInfo?.personalDiscountPercentage,
      );

function offerLine(items: readonly FareItem[], terms: EstimateTerms): FareLine | undefined {
  const offer = resolveAppliedOffer(terms, terms.selectedOfferId);
  // An offer has no currency of its own here, so without fare items there is no offer line.
  const currency = items[0]?.amountWithCurrency.currency;
  if (!offer?.amountSaved || !currency) return undefined;
  const key = offer.offerTitle ?? offer.offerCode;
  // Cashback comes after the ride: the fare itself stays as it is.
  if (offer.offerType === 'CASHBACK') return noteLine(key);
  const amountText = `-${moneyText({ amount: offer.amountSaved, currency })}`;
  // OFFER is no fare kind, yet a list of visible keys must hold it for this row to show.
  return { title: 'OFFER', key, amountText, extraDetail: '' };
}

/** The rows and notes of a rate card: the charges, then what is taken off. */
export function getEstimatesFares(items: readonly FareItem[], terms: EstimateTerms): FareLine[] {
  const { rateCardVisibleKeys: visible } = terms;
  return [
    ...chargeLines(items, terms),
    waitingNote(items),
    nightLine(items, terms.pickupTime),
    discountLine(items, terms),
    offerLine(items, terms),
  ]
    .filter(line => line !== undefined)
    .filter(({ title }) => !title || !visible || visible.includes(title));
}
