/*
 * Shows the stars of a ride in its details, either as a fixed row or as a control that starts a
 * review. A pressed star goes into the review state of useRideRating and opens a sheet, where
 * RatingForm works on that same state. The send button hands only ids and the favourite flag to
 * rateFromDetails, which reads the stars from the store by ride id.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { BookingAPIEntity } from '@/api/entities/rides/bookings';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { logEvent } from '@/app/analytics/log-event';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { RatingForm } from '@/ride/after/card/RatingForm';
import { RatingsComponent } from '@/ride/after/stars/RatingsComponent';
import { StarRating } from '@/ride/after/stars/StarRating';
import { useRideRating } from '@/ride/after/use-ride-rating';
import { rateFromDetails } from './details-actions';
import { pastRideTexts as texts } from './details-texts';

/** The stars of a completed ride. Where it has none, a press on one opens the review in a sheet. */
export function RideRating({ booking, ride }: { booking: BookingAPIEntity; ride: RideAPIEntity }) {
  const theme = useTheme();
  const review = useRideRating(ride.id, ride.driverNumber);
  const [isOpen, setIsOpen] = useState(false);
  const { isRunning, run } = useOneAtATime();
  const { rating, initiallyFavorite } = review.ratingProps;

  // A rating of 0 counts as none, like a missing one. The hooks stand above this return because a
  // ride can gain its rating between two renders, and React needs the same hooks in each. Once the
  // ride has a rating, this branch also takes an open sheet off the screen.
  if (ride.rideRating) {
    return (
      <View
        testID="ride-rated"
        style={theme.style('flex-row items-center justify-between pt-3 border-t border-fill')}
      >
        <Text textKey={texts.YourRatingOfRide} type="body-1" />
        <StarRating rating={ride.rideRating} />
      </View>
    );
  }
  const onRatingChange = (stars: number) => {
    logEvent('VR_BOOKING_DETAIL_RATING_STARS', { rating: stars });
    logEvent('VR_BOOKING_DETAIL_OPEN_FEEDBACK', { currentRating: 0 });
    // The stars are set before the sheet opens, so that the form starts from the pressed value.
    review.ratingSetters.onRateRide(stars);
    setIsOpen(true);
  };
  // While the sheet is closed the row shows 0 stars, even if the review still holds a number from
  // an earlier press.
  return (
    <View style={theme.style('items-center pt-3 border-t border-fill')}>
      <Text textKey={texts.RateThisRide} type="body-1" />
      <RatingsComponent rating={isOpen ? rating : 0} setRating={onRatingChange} starSize={34} />
      {isOpen && (
        <ShownSheet onClose={() => setIsOpen(false)}>
          <SheetFrame testID="details-rating-sheet">
            <RatingForm booking={booking} ride={ride} {...review} />
            <Button
              textKey="SendRating"
              testID="send-rating"
              isLoading={isRunning}
              onPress={() => run(() => rateFromDetails(booking.id, ride.id, initiallyFavorite))}
            />
          </SheetFrame>
        </ShownSheet>
      )}
    </View>
  );
}
