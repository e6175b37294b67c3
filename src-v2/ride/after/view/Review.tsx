/*
 * Draws the content of the rating sheet: the driver if a flag asks for it, the stars, and after
 * them the questions, a comment field and the favourite switch. The component keeps no rating
 * state: values come from `ratingProps`, and each input reports to a function in `ratingSetters`.
 * `ratingScreen` moves it from the first step, with a hint below the stars, to the second, where
 * the further inputs fade in.
 */
import { View } from 'react-native';
import Animated, { FadeIn, LinearTransition } from 'react-native-reanimated';
import type { BookingAPIEntity } from '@/api/entities/bookings';
import type { RideAPIEntity } from '@/api/entities/rides';
import { useAppSelector } from '@/app/store/hooks';
import { selectFeatureFlags } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useGlimraTranslation } from '@/i18n/translate';
import { DriverPhoto } from '../../trip/driver/DriverPhoto';
import { useDriverPhotoUri } from '../../trip/driver/use-driver-photo-uri';
import { RatingScreenType } from '../../trip/ride-record';
import { FeedbackQuestions } from '../feedback/FeedbackQuestions';
import { TextArea } from '../feedback/TextArea';
import { RatingsComponent } from '../stars/RatingsComponent';
import type { useRideRating } from '../use-ride-rating';
import { FavouriteDriver } from './FavouriteDriver';

const LONGEST_COMMENT = 500;
/** From so many stars on the rider may want the same driver again. */
const FAVOURITE_RATING = 4;

/**
 * Takes the whole result of `useRideRating`, so that a parent can spread it in. A change to what
 * that hook returns changes these props too.
 */
interface ReviewProps extends ReturnType<typeof useRideRating> {
  booking: BookingAPIEntity;
  ride: RideAPIEntity;
}

/** Stars first; what the rider has to say about them after that. */
export function Review({ booking, ride, ratingProps, ratingSetters }: ReviewProps) {
  const { rating, ratingScreen, feedbackText, submitApiData, isFavorite } = ratingProps;
  // `favouriteDriver` alone isn't enough for the switch: the questions must be open and the rating
  // at least 4, so it shows for 4 and 5 stars and goes again at 3.
  const { favouriteDriver, showDriverDetailsInFeedback } = useAppSelector(selectFeatureFlags);
  // Asked for even when the flag hides the driver's details, since a hook can't be called
  // conditionally.
  const photo = useDriverPhotoUri(ride.driverImage);
  // `TextArea` gets ready text here, unlike `Text` with its `textKey`, so the placeholder is
  // translated first.
  const placeholder = useGlimraTranslation('AddAComment');
  // The part before the first space: "Sam Lee" gives "Sam". Without a name it's an empty string,
  // which then also goes into the `RatingHelps` text.
  const firstName = ride.driverName?.split(' ')[0] ?? '';
  return (
    <View style={tailwind.style('gap-5')}>
      {showDriverDetailsInFeedback && (
        <View style={tailwind.style('flex-row items-center justify-center gap-3')}>
          <DriverPhoto uri={photo} name={ride.driverName} size={52} />
          <View style={tailwind.style('shrink')}>
            <Text textWithoutTranslation={firstName} type="subhead-700" numberOfLines={1} />
            <Text textWithoutTranslation={booking.serviceTierName} numberOfLines={1} type="body-subtext" />
          </View>
        </View>
      )}
      <View style={tailwind.style('items-center gap-1')}>
        <Text textKey="Rateyourride" type="title-3" accessibilityRole="header" />
        <RatingsComponent rating={rating} setRating={ratingSetters.onRateRide} />
        {ratingScreen === RatingScreenType.Review && (
          <Text textKey="RatingHelps" args={[firstName]} type="body-subtext" />
        )}
      </View>
      {ratingScreen === RatingScreenType.Feedback && (
        <Animated.View entering={FadeIn} layout={LinearTransition} style={tailwind.style('gap-5')}>
          <FeedbackQuestions
            rating={rating}
            bookingId={booking.id}
            chosen={submitApiData}
            onChoose={ratingSetters.onSetSubmitApiData}
          />
          <TextArea
            testID="rating-comment"
            placeholder={placeholder}
            value={feedbackText}
            maxLength={LONGEST_COMMENT}
            onChangeText={ratingSetters.onSetFeedback}
          />
          {favouriteDriver && rating >= FAVOURITE_RATING && (
            <FavouriteDriver isOn={isFavorite} onChange={ratingSetters.onSetIsFavorite} />
          )}
        </Animated.View>
      )}
    </View>
  );
}
