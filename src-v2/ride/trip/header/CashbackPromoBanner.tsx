/*
 * Looks for cashback among the ride's selected offers and lets shouldShowCashbackPromo judge by
 * variant, offers, stage and amount whether the promo appears.
 */
import { selectHasOffers } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { CashbackPromo } from '@/offers/cashback/CashbackPromo';
import { cashbackOfRide } from '@/offers/cashback/cashback-of-ride';
import { selectCashbackPromoVariant } from '@/offers/milestones/cashback-variant';
import { useRideStatus } from '../../stage/use-ride-status';
import { shouldShowCashbackPromo } from './cashback-promo';

/** The ride's promise of cashback, at the stages at which the edition shows it. */
export function CashbackPromoBanner({ bookingId }: { bookingId: string }) {
  const variant = selectCashbackPromoVariant(useAppSelector(selectAppConfig));
  const hasOffers = useAppSelector(selectHasOffers);
  const stage = useRideStatus(bookingId);
  const offer = cashbackOfRide(useRide(bookingId).ride?.selectedOffers);
  // A ride without a cashback offer goes into the check with an amount of 0.
  const amount = offer?.amountSaved ?? 0;
  // Has to stay below the hooks, which React needs in the same order on each render.
  if (!shouldShowCashbackPromo(variant, hasOffers, stage, amount)) return null;
  return <CashbackPromo selectedOfferAmount={amount} offerTnc={offer?.offerTnc} selectedOffer={offer} />;
}
