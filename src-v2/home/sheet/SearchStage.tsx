import { SearchType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { SearchModalFlow } from '@/places/search/SearchModalFlow';
import { WhenFree } from '@/ride/later/overlap/WhenFree';
import { SchedulePill } from '@/ride/search/time/SchedulePill';
import { EditTransitButton } from '@/transit/preferences/EditTransitButton';

const useIsForTransit = () =>
  useAppSelector(({ session }) => session.searchType === SearchType.PUBLIC_TRANSPORT);

const TripSettings = () => (useIsForTransit() ? <EditTransitButton /> : <SchedulePill />);
const TripNotes = () => !useIsForTransit() && <WhenFree />;

/**
 * Places know nothing of rides and journeys, so what there is to set and to say
 * about them joins the search here.
 */
export const SearchStage = () => <SearchModalFlow TripSettings={TripSettings} TripNotes={TripNotes} />;
