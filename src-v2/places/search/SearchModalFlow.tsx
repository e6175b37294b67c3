/*
 * Joins the search inputs, the predictions for the typed text and the choice of a place, and
 * passes the result to `SearchModalView`. The view reports what the rider does as actions through
 * `onAction`, which hands each one to the hook or function that deals with it. The open slot ties
 * the parts together: it decides which place is filled, whether predictions are for a pickup, and
 * where a chosen place goes.
 */
import type { ComponentType } from 'react';
import { useDebounceBackPress } from '@/app/back-press/use-debounce-back-press';
import { navigate } from '@/app/routes/navigate';
import type { LocationObject } from '@/app/session/places';
import {
  selectCurrentLocation,
  selectIsAmbulanceWanted,
  selectIsRentalSearch,
} from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import type { AnyTextKey } from '@/i18n/translate';
import { useMapsLinkPromotion } from '../maps-links/promotion/use-maps-link-promotion';
import { useTypedPredictions } from '../predictions/use-typed-predictions';
import { openSlot, placeIn, useSearchInputs } from './inputs/use-search-inputs';
import { useStopCoachMark } from './inputs/use-stop-coach-mark';
import { SearchModalView } from './SearchModalView';
import { searchOrigin } from './start/search-origin';
import { takeOverSearch } from './steps/ask-for-pickup';
import { leaveSearch } from './steps/leave-search';
import { leadsNowhere, stopToFill } from './steps/slot-to-fill';
import { usePlaceChoice } from './steps/use-place-choice';

function handleOnPressBack() {
  if (searchOrigin.tab) navigate(searchOrigin.tab);
  leaveSearch('search_handleOnPressBack');
}

/** The stage in which the rider says from where to where. */
export function SearchModalFlow(parts: { TripSettings: ComponentType; TripNotes: ComponentType }) {
  // `slot` is 'source', the index of a stop, or -1 when no input is open. `text` is undefined
  // until the rider types, which differs from an emptied input.
  const { source, stops, slot, text, type, clearText, followStops } = useSearchInputs();
  const current = useAppSelector(selectCurrentLocation);
  const isRental = useAppSelector(selectIsRentalSearch);
  const isAmbulance = useAppSelector(selectIsAmbulanceWanted);
  const { places, status, link, retry } = useTypedPredictions(text ?? '', slot === 'source');
  const promotion = useMapsLinkPromotion(text ?? '');
  const choice = usePlaceChoice(slot, clearText);
  const { resolving, hasFailed } = choice;

  useDebounceBackPress(() => {
    handleOnPressBack();
    return true;
  });

  // After the stops were reordered no input is open, and a place would have nowhere to go.
  const handleCardPress = (place: LocationObject) =>
    slot === -1 ? openSlot(stopToFill(stops)) : void choice.choose(place);

  const filled = placeIn(slot, source, stops);
  // The first match wins: a place that failed to load hides the other notices.
  const noticeNow = (): AnyTextKey | undefined => {
    if (hasFailed) return 'PlaceNotLoaded';
    // Only an explicit `false` counts, so a place whose service is not known brings no notice.
    // Typing, even down to an empty text, hides it too.
    if (text === undefined && filled?.serviceable === false) return 'PlaceNotServed';
    return leadsNowhere(source, stops, isRental) ? 'SamePlaces' : undefined;
  };
  const isPlain = !isAmbulance && !isRental && stops.length === 1;
  // Shown only when the pickup is set and the single stop is open, empty and not being typed in.
  const coachMark = useStopCoachMark(isPlain && !!source && !filled && slot === 0 && !text);
  return (
    <SearchModalView
      titleKey={isAmbulance ? 'AmbulanceTitle' : 'PlanYourRide'}
      source={source}
      stops={stops}
      slot={slot}
      current={slot === 'source' ? current : undefined}
      text={text}
      places={places}
      status={status}
      link={link}
      promotion={promotion}
      coachMark={coachMark}
      resolving={resolving}
      notice={noticeNow()}
      {...parts}
      onAction={action => {
        // Runs before whichever action follows, going back included.
        takeOverSearch();
        switch (action.type) {
          case 'back':
            return handleOnPressBack();
          case 'type':
            choice.drop();
            return type(action.text);
          case 'retry':
            return void retry();
          case 'choose':
            return handleCardPress(action.place);
          case 'stopsChanged':
            // The choice and the inputs both refer to stops by position, so both must follow the
            // new order.
            choice.followStops(action.newIndex);
            return followStops(action.newIndex);
        }
      }}
    />
  );
}
