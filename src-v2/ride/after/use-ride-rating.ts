import { useAppSelector } from '@/app/store/hooks';
import type { Id } from '@/app/store/keyed-slice';
import { dispatch } from '@/app/store/store';
import { type ChosenBadge, RatingScreenType } from '../trip/ride-record';
import { selectRideWithId } from '../trip/ride-selectors';
import { rideActions } from '../trip/ride-slice';

/** What the rider has said of a ride so far. It outlives a reload of the app. */
export function useRideRating(id: Id) {
  const ride = useAppSelector(state => selectRideWithId(state, id));
  const { rating, ratingScreen, feedback = '', submitApiData = [], isFavorite = false, showLogo } = ride;
  return {
    ratingProps: { rating, ratingScreen, feedbackText: feedback, submitApiData, isFavorite, showLogo },
    ratingSetters: {
      onRateRide(stars: number) {
        dispatch(rideActions.setRating({ id, payload: stars }));
        dispatch(rideActions.setRatingScreen({ id, payload: RatingScreenType.Feedback }));
      },
      onSetFeedback: (text: string) => dispatch(rideActions.setFeedback({ id, payload: text })),
      onSetSubmitApiData: (chosen: readonly ChosenBadge[]) =>
        dispatch(rideActions.setSubmitApiData({ id, payload: chosen })),
      onSetIsFavorite: (isOn: boolean) => dispatch(rideActions.setIsFavorite({ id, payload: isOn })),
    },
  };
}
