/*
 * Reads what the rider has said of a ride from the store and offers the setters that write it
 * back, in the two groups that the rating screens take. The favourite is the exception: it
 * combines the stored answer, the list of favourite drivers and a local choice that isn't stored
 * yet. Setters for rating and screen work in pairs, so that the number of stars and the step shown
 * stay in agreement.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import type { Id } from '@/app/store/keyed-slice';
import { dispatch } from '@/app/store/store';
import { type ChosenBadge, NOT_RATED, RatingScreenType } from '@/booking/ride-record';
import {
  selectFeedbackWithId,
  selectIsDangerWithId,
  selectIsFavoriteWithId,
  selectRatingScreenWithId,
  selectRatingWithId,
  selectShowLogoWithId,
  selectSubmitApiDataWithId,
} from '@/booking/ride-selectors';
import { rideActions } from '@/booking/ride-slice';
import { selectFeatureFlags } from '@/config/selectors';
import { useDriverFavoritesGetQuery } from '@/places/favourites/drivers/use-driver-favourite';
import { FAVOURITE_RATING } from './finish/submit-rating';

/** Whether the driver is a favourite from an earlier ride. */
function useIsFavouriteAlready(driverNumber: string | undefined, isNeeded: boolean) {
  // The list is fetched just when it can matter: the feature is on, the driver's number is known
  // and the rider hasn't answered yet. Until it has loaded the result is false, and it may turn
  // true later.
  const hasFavourites = useAppSelector(state => selectFeatureFlags(state).favouriteDriver);
  const skip = !isNeeded || !driverNumber || !hasFavourites;
  const { data } = useDriverFavoritesGetQuery(undefined, { skip });
  // Testing `skip` again keeps the answer false when the list isn't wanted, whatever `data` holds
  // then.
  return !skip && !!data?.some(({ driverPhone }) => driverPhone === driverNumber);
}

/** What the rider has said of a ride so far. It outlives a reload of the app. */
export function useRideRating(id: Id, driverNumber?: string) {
  const rating = useAppSelector(state => selectRatingWithId(state, id));
  const ratingScreen = useAppSelector(state => selectRatingScreenWithId(state, id));
  const feedbackText = useAppSelector(state => selectFeedbackWithId(state, id)) ?? '';
  const submitApiData = useAppSelector(state => selectSubmitApiDataWithId(state, id)) ?? [];
  const saidFavorite = useAppSelector(state => selectIsFavoriteWithId(state, id));
  // Undefined means that the rider has said nothing. A stored false is an answer, so it stops the
  // lookup, and `??` below keeps it from being overruled by the list.
  const isFavouriteAlready = useIsFavouriteAlready(driverNumber, saidFavorite === undefined);
  const isFavorite = saidFavorite ?? isFavouriteAlready;
  const isDanger = useAppSelector(state => selectIsDangerWithId(state, id)) ?? false;
  const showLogo = useAppSelector(state => selectShowLogoWithId(state, id)) ?? false;

  // Until the rating is sent, only this screen knows whether the rider has chosen the driver as a favourite.
  const [favorite, setFavorite] = useState({ stored: isFavorite, chosen: isFavorite });
  // Setting state while rendering makes React render again at once, and the condition is false by
  // then, so it doesn't loop. If the list loads late and `isFavorite` goes from false to true,
  // both fields become true and a local choice made before is replaced.
  if (favorite.stored !== isFavorite) setFavorite({ stored: isFavorite, chosen: isFavorite });

  const onSetRating = (stars: number) => dispatch(rideActions.setRating({ id, payload: stars }));
  return {
    ratingProps: {
      rating,
      ratingScreen,
      feedbackText,
      submitApiData,
      isFavorite,
      isDanger,
      showLogo,
      // With fewer stars the heart isn't shown, so it stays what it was before.
      initiallyFavorite: rating >= FAVOURITE_RATING ? favorite.chosen : favorite.stored,
    },
    ratingSetters: {
      onSetRating,
      // Stores the stars and moves on to the feedback step in one go.
      onRateRide(stars: number) {
        onSetRating(stars);
        dispatch(rideActions.setRatingScreen({ id, payload: RatingScreenType.Feedback }));
      },
      // The reverse of `onRateRide`: without going back to the review step, the feedback step
      // would stay open for a ride with no rating.
      onTakeBackRating() {
        onSetRating(NOT_RATED);
        dispatch(rideActions.setRatingScreen({ id, payload: RatingScreenType.Review }));
      },
      onSetFeedback: (text: string) => dispatch(rideActions.setFeedback({ id, payload: text })),
      onSetSubmitApiData: (chosen: readonly ChosenBadge[]) =>
        dispatch(rideActions.setSubmitApiData({ id, payload: chosen })),
      onSetIsFavorite: (isOn: boolean) => dispatch(rideActions.setIsFavorite({ id, payload: isOn })),
      onSetIsDanger: (isOn: boolean) => dispatch(rideActions.setIsDanger({ id, payload: isOn })),
      // `stored` has to be the current `isFavorite`. With another value the check during rendering
      // would fire and overwrite the choice just made.
      onSetInitiallyFavorite: (chosen: boolean) => setFavorite({ stored: isFavorite, chosen }),
    },
  };
}
