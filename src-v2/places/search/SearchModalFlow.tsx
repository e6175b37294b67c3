import { selectCurrentLocation } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useDebounceBackPress } from '@/design/press/use-debounce-back-press';
import type { AnyTextKey } from '@/i18n/translate';
import { useLocationPredictions } from '../predictions/use-location-predictions';
import { leaveSearch } from './leave-search';
import { SearchModalView } from './SearchModalView';
import { leadsNowhere } from './slot-to-fill';
import { usePlaceChoice } from './use-place-choice';
import { openSlot, placeIn, useSearchInputs } from './use-search-inputs';

const handleOnPressBack = () => leaveSearch('search_handleOnPressBack');

/** The stage in which the rider says from where to where. */
export function SearchModalFlow() {
  const { source, stops, slot, text, type, clearText } = useSearchInputs();
  const current = useAppSelector(selectCurrentLocation);
  const { places, status, retry } = useLocationPredictions(text ?? '', slot === 'source');
  const { choose, resolving, hasFailed } = usePlaceChoice(slot, clearText);

  useDebounceBackPress(() => {
    handleOnPressBack();
    return true;
  });

  const filled = placeIn(slot, source, stops);
  const noticeNow = (): AnyTextKey | undefined => {
    if (hasFailed) return 'PlaceNotLoaded';
    if (text === undefined && filled?.serviceable === false) return 'PlaceNotServed';
    return leadsNowhere(source, stops) ? 'SamePlaces' : undefined;
  };
  return (
    <SearchModalView
      source={source}
      stops={stops}
      slot={slot}
      current={slot === 'source' ? current : undefined}
      text={text}
      places={places}
      status={status}
      resolving={resolving}
      notice={noticeNow()}
      onAction={action => {
        switch (action.type) {
          case 'back':
            return handleOnPressBack();
          case 'type':
            return type(action.text);
          case 'retry':
            return void retry();
          case 'choose':
            if (slot !== -1) return void choose(action.place);
            return openSlot(stops.includes(null) ? stops.indexOf(null) : stops.length - 1);
        }
      }}
    />
  );
}
