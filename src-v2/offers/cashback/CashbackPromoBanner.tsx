/*
 * Gathers the ride's stage, its cashback offer and the rider's session state, and renders
 * CashbackPromo only if shouldShowCashbackPromo agrees.
 */
import { selectHasOffers } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useRide } from '@/booking/use-ride';
import { selectAppConfig } from '@/config/selectors';
import { shouldShowCashbackPromo } from '@/ride/trip/header/cashback-promo';
import { useRideStatus } from '@/ride/trip/stage/use-ride-status';
import { selectCashbackPromoVariant } from '../milestones/cashback-variant';
import { CashbackPromo } from './CashbackPromo';
import { cashbackOfRide } from './cashback-of-ride';

/** The ride's promise of cashback, at the stages at which the edition shows it. */
export function CashbackPromoBanner({ bookingId }: { bookingId: string }) {
  // The same selector picks the variant inside CashbackPromo, so the rule for showing the promo
  // and the card drawn follow one setting.
  const variant = selectCashbackPromoVariant(useAppSelector(selectAppConfig));
  const hasOffers = useAppSelector(selectHasOffers);
  const stage = useRideStatus(bookingId);
  // Undefined for a ride without offers or with a mere discount; the amount then becomes 0 and is
  // still put to the check below.
  const offer = cashbackOfRide(useRide(bookingId).ride?.selectedOffers);
  const amount = offer?.amountSaved ?? 0;
  if (!shouldShowCashbackPromo(variant, hasOffers, stage, amount)) return null;
  return <CashbackPromo selectedOfferAmount={amount} offerTnc={offer?.offerTnc} selectedOffer={offer} />;
}
