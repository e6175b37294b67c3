/*
 * Puts together the rating card and what follows it. `useRideRating`, called by a parent, owns the
 * stars and answers; this form passes its values down and its setters on to the children.
 * `useReviewBanners` picks at most one secondary banner, which is built here and placed by
 * `placeOf`. Once `ratingScreen` is `Feedback`, the questions replace the hint under the card.
 */
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { useAppSelector } from '@/app/store/hooks';
import { RatingScreenType } from '@/booking/ride-record';
import { selectAppConfig, selectFeatureFlags } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { CashbackEarned } from '@/offers/cashback/CashbackEarned';
import { cashbackOfRide } from '@/offers/cashback/cashback-of-ride';
import { RideCompletedBottomSheetContent } from '../feedback/RideCompletedBottomSheetContent';
import type { ReviewBanners } from '../stars/review-banners';
import { useReviewBanners } from '../stars/use-review-banners';
import { TipOffer } from '../tip/TipOffer';
import type { Tip } from '../tip/use-tip-handling';
import type { useRideRating } from '../use-ride-rating';
import { Review } from './Review';
import { ReviewAd } from './ReviewAd';

/**
 * Taken from the hook's return type, so a change to what the hook returns shows up here as a type
 * error and not as a missing prop.
 */
interface RatingFormProps extends ReturnType<typeof useRideRating> {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
  /** Missing where the screen offers the tip elsewhere. */
  tip?: Tip;
}

/**
 * Decides where in the card the secondary banner goes. An ad goes below the stars. Cashback goes
 * to the top in the old offers design and above the stars in the new one. A tip goes above the
 * stars in both, as does the unused answer when there is no banner.
 */
function placeOf(banner: ReviewBanners['secondary'], useNewOffersUI: boolean) {
  if (banner === 'ad') return 'belowStars';
  return banner === 'cashback' && !useNewOffersUI ? 'top' : 'aboveStars';
}

/** The review card, and once it has stars the questions about them. */
export function RatingForm({ booking, ride, tip, ratingProps, ratingSetters }: RatingFormProps) {
  const { rating, initiallyFavorite } = ratingProps;
  const flags = useAppSelector(selectFeatureFlags);
  const { useNewOffersUI } = useAppSelector(selectAppConfig).uiConfig;
  // Undefined cashback is passed on as `hasCashback: false`, so the hook knows whether there is
  // something to show.
  const cashback = cashbackOfRide(ride.selectedOffers);
  const banners = useReviewBanners({ bookingId: booking.id, tip, hasCashback: !!cashback });
  // Creating these elements doesn't render them: only the one named by `banners.secondary` is
  // handed to `Review`. Its keys must match the names the hook can return.
  const bannerOf = {
    cashback: <CashbackEarned selectedOffer={cashback} />,
    tip: tip && <TipOffer tip={tip} ride={ride} />,
    ad: <ReviewAd />,
  };
  // In the driver's data, the tier and air conditioning come from the booking and are written
  // after the ride's fields, so they win over fields of the same name. In the same way
  // `showAcOrNonACIconOrText` is forced on after the feature flags.
  return (
    <>
      {/* `Review` hides its siblings from screen readers. In a view of its own it has none. */}
      <View>
        <Review
          bookingId={booking.id}
          ratingProps={{ rating, isFavorite: initiallyFavorite }}
          driver={{ ...ride, serviceTierName: booking.serviceTierName, isAcRide: booking.isAirConditioned }}
          flags={{ ...flags, showAcOrNonACIconOrText: true }}
          actions={{
            onRateRide: ratingSetters.onRateRide,
            onSetIsFavorite: ratingSetters.onSetInitiallyFavorite,
          }}
          banners={banners}
          banner={banners.secondary && bannerOf[banners.secondary]}
          bannerPlace={placeOf(banners.secondary, useNewOffersUI)}
        />
      </View>
      {ratingProps.ratingScreen === RatingScreenType.Feedback ? (
        <RideCompletedBottomSheetContent
          bookingId={booking.id}
          rating={rating}
          chosen={ratingProps.submitApiData}
          comment={ratingProps.feedbackText}
          onChoose={ratingSetters.onSetSubmitApiData}
          onComment={ratingSetters.onSetFeedback}
        />
      ) : (
        <Text textKey="RatingHelps" type="body-subtext" style={tailwind.style('text-center')} />
      )}
    </>
  );
}
