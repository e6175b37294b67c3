/*
 * Lays out the card on which a rider rates a ride: the driver's details, a walk card if wanted,
 * the stars and the choice of a favourite driver. It keeps no state of its own. The rating and the
 * favourite come in through ratingProps and taps go out through actions, so the caller has to pass
 * the new values back before the card changes. The favourite part shows only when its flag is on
 * and the rating has reached FAVOURITE_RATING.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { WalkToDestinationCard } from '../../booking/walk/WalkDirections';
import { FAVOURITE_RATING } from '../finish/submit-rating';
import { RatingsComponent } from '../stars/RatingsComponent';
import type { ReviewBanners } from '../stars/review-banners';
import { DashedLine } from './DashedLine';
import { FavouriteDriver } from './FavouriteDriver';
import { type RatedDriver, RatingDriverInfo } from './RatingDriverInfo';

interface ReviewProps {
  bookingId: string;
  ratingProps: { rating: number; isFavorite: boolean };
  driver: RatedDriver;
  flags: { showDriverDetailsInFeedback: boolean; favouriteDriver: boolean; showAcOrNonACIconOrText: boolean };
  actions: { onRateRide(rating: number): void; onSetIsFavorite(isOn: boolean): void };
  /**
   * Without it there is no walk card, and the stars get no starSize.
   */
  banners?: ReviewBanners;
  /** The one banner beside the stars. */
  banner?: ReactNode;
  /**
   * Each position compares against its own name, so a banner given without a place isn't drawn.
   */
  bannerPlace?: 'top' | 'aboveStars' | 'belowStars';
}

/** The card on which a ride gets its stars. */
export function Review({ bookingId, banners, banner, bannerPlace, ...review }: ReviewProps) {
  const { ratingProps, driver, flags, actions } = review;
  const { rating, isFavorite } = ratingProps;
  return (
    <View accessibilityViewIsModal style={tailwind.style('gap-4')}>
      {bannerPlace === 'top' && banner}
      {flags.showDriverDetailsInFeedback && (
        <RatingDriverInfo driver={driver} showAcOrNonACIconOrText={flags.showAcOrNonACIconOrText} />
      )}
      {bannerPlace === 'aboveStars' && banner}
      <DashedLine color={colors.neutral450} />
      {banners?.showWalk && <WalkToDestinationCard bookingId={bookingId} />}
      <View style={tailwind.style('items-center gap-1')}>
        <Text textKey="Rateyourride" type="subhead-800" accessibilityRole="header" />
        <RatingsComponent rating={rating} setRating={actions.onRateRide} starSize={banners?.starSize} />
      </View>
      <DashedLine color={colors.neutral450} />
      {bannerPlace === 'belowStars' && banner}
      {flags.favouriteDriver && rating >= FAVOURITE_RATING && (
        <FavouriteDriver isOn={isFavorite} onChange={actions.onSetIsFavorite} />
      )}
    </View>
  );
}
