import { drawnCity } from '../city/served-cities';
import { mockClock } from '../mock-clock';
import type { MockTrip } from '../ride/mock-trip';
import type { VehicleTier } from '../ride/vehicle-tiers';
import { storedRecord } from '../stored-record';

interface MockOffer {
  offerId: string;
  offerTitle: string;
  offerDescription?: string;
  offerTnc?: string;
  offerType: 'CASHBACK' | 'DISCOUNT';
  /** Of the fare, or rupees. */
  percent?: number;
  amount?: number;
  autoApply?: boolean;
  isHidden?: boolean;
  isForCabs?: boolean;
  maxApplyCount?: number;
}

const TERMS = 'Valid on rides within the city.\nIt can’t be combined with another offer or discount.';

/** The offers that riders get, unless the panel asks for `discounts` alone. */
const usualOffers: MockOffer[] = [
  {
    offerId: 'first-five',
    offerTitle: '₹25 cashback on each of your first five rides',
    offerType: 'CASHBACK',
    amount: 25,
    autoApply: true,
    maxApplyCount: 5,
    offerTnc: 'Paid to your UPI id within 48 hours.\nRides that are cancelled don’t count.',
  },
  {
    offerId: 'city20',
    offerTitle: '20% off any ride',
    offerDescription: 'Until Sunday night',
    offerType: 'DISCOUNT',
    percent: 20,
  },
  {
    offerId: 'cabs25',
    offerTitle: '25% off cabs',
    offerDescription: 'Hatchbacks, sedans and SUVs',
    offerType: 'DISCOUNT',
    percent: 25,
    isForCabs: true,
  },
  {
    offerId: 'friend30',
    offerTitle: '30% off for friends of the house',
    offerType: 'DISCOUNT',
    percent: 30,
    isHidden: true,
  },
];

/** Discounts alone, one of them automatic. */
const discounts: MockOffer[] = [
  {
    offerId: 'welcome',
    offerTitle: '15% off',
    offerDescription: 'On your next three rides',
    offerType: 'DISCOUNT',
    percent: 15,
    autoApply: true,
  },
  {
    offerId: 'weekend',
    offerTitle: '25% off',
    offerDescription: 'Once, until Sunday night',
    offerType: 'DISCOUNT',
    percent: 25,
  },
];

/** A fare as the rider sees it, in the city's money. */
interface Fare {
  amount: number;
  currency: string;
}

interface OfferUse {
  /** The last ride that it was used on. */
  rideId: string;
  count: number;
  saved: number;
  lastAppliedAt: string;
}

const offerUses = storedRecord<Record<string, OfferUse>>('offer-uses', {});

const savedBy = ({ percent = 0, amount }: MockOffer, fare: Fare) =>
  amount ?? Math.round((fare.amount * percent) / 100);

const codeOf = ({ offerId }: MockOffer) => offerId.replace('-', '').toUpperCase();

/** An offer as the backend tells it for one fare. */
function pricedOffer(offer: MockOffer, fare: Fare) {
  const { offerId, offerTitle, offerDescription, offerType, maxApplyCount } = offer;
  const saved = savedBy(offer, fare);
  const after = offerType === 'CASHBACK' ? fare.amount : fare.amount - saved;
  return {
    offerId,
    offerTitle,
    offerDescription,
    offerType,
    maxApplyCount,
    offerCode: codeOf(offer),
    offerTnc: offer.offerTnc ?? TERMS,
    autoApply: offer.autoApply ?? false,
    isHidden: offer.isHidden ?? false,
    appliedCount: offerUses.get()[offerId]?.count ?? 0,
    amountSaved: saved,
    estimatedAmountSaved: saved,
    postOfferAmount: after,
    estimatedPostOfferAmount: after,
  };
}

const isOpen = ({ offerId, maxApplyCount = Number.POSITIVE_INFINITY }: MockOffer) =>
  (offerUses.get()[offerId]?.count ?? 0) < maxApplyCount;

const combined = (offers: ReturnType<typeof pricedOffer>[]) => ({
  offerTitle: 'Ride for less',
  offerDescription: '',
  offerIds: offers.map(({ offerId }) => offerId),
  offerSponsoredBy: [],
  offerListResp: offers,
});

/** The offers that a ride option can take. The usual ones are in rupees. */
export function rideOffersOf(tier: VehicleTier, fare: Fare, hasDiscountsOnly: boolean) {
  const offers = hasDiscountsOnly ? discounts : fare.currency === 'INR' ? usualOffers : [];
  const taken = offers.filter(offer => isOpen(offer) && (!offer.isForCabs || tier.isAC));
  return taken.length > 0 ? combined(taken.map(offer => pricedOffer(offer, fare))) : undefined;
}

/** The offers for no ride in particular, in the city where the rider is. */
export function offersFor(amount: number) {
  const fare = { amount, currency: 'INR' };
  const offers = drawnCity()?.currency === 'EUR' ? [] : usualOffers;
  return combined(offers.filter(isOpen).map(offer => pricedOffer(offer, fare)));
}

const chosenOffer = ({ selectedOfferId }: MockTrip) =>
  [...usualOffers, ...discounts].find(({ offerId }) => offerId === selectedOfferId);

/** What the chosen offer takes off the fare itself; nothing without one. */
export function discountOf(trip: MockTrip, fare: Fare): number | undefined {
  const offer = chosenOffer(trip);
  if (!offer) return undefined;
  return offer.offerType === 'CASHBACK' ? 0 : savedBy(offer, fare);
}

/** What a ride says of the offer that it took. */
export function selectedOffersOf(trip: MockTrip, usualFare: Fare, fare: Fare) {
  const offer = chosenOffer(trip);
  if (!offer) return undefined;
  const saved = savedBy(offer, usualFare);
  const price = (amount: number) => ({ ...fare, amount });
  const taken = offer.offerType === 'CASHBACK' ? 0 : saved;
  return {
    offers: [pricedOffer(offer, usualFare)],
    totalAmountSaved: taken,
    totalAmountSavedV2: price(taken),
    estimatedTotalAmountSaved: price(taken),
    totalPostOfferAmount: fare.amount,
    totalPostOfferAmountV2: fare,
    estimatedPostOfferAmount: fare,
  };
}

/** The offers that were used, as a list for the rider. */
export const usedOffers = () =>
  [...usualOffers, ...discounts].flatMap(offer => {
    const use = offerUses.get()[offer.offerId];
    if (!use) return [];
    const { offerId, offerTitle, offerDescription, offerType, maxApplyCount } = offer;
    return {
      offerId,
      offerTitle,
      offerDescription,
      offerType,
      maxApplyCount,
      offerCode: codeOf(offer),
      appliedCount: use.count,
      totalAppliedCount: use.count,
      lastAppliedAt: use.lastAppliedAt,
      isUsedUp: !isOpen(offer),
      [offerType === 'CASHBACK' ? 'totalCashbackAmount' : 'totalDiscountAmount']: use.saved,
    };
  });

/** Counts an offer once for each ride that took it. */
export function countUse(offerId: string, saved: number, rideId: string) {
  const before = offerUses.get()[offerId];
  if (before?.rideId === rideId) return;
  const use = { rideId, count: (before?.count ?? 0) + 1, saved: (before?.saved ?? 0) + saved };
  offerUses.update({ [offerId]: { ...use, lastAppliedAt: mockClock.iso() } });
}
