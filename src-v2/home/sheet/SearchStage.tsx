import { SearchType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { SearchModalFlow } from '@/places/search/SearchModalFlow';
import { SchedulePill } from '@/ride/later/time/SchedulePill';
import { EditTransitButton } from '@/transit/preferences/EditTransitButton';

const TripSettings = () =>
  useAppSelector(({ session }) => session.searchType === SearchType.PUBLIC_TRANSPORT) ? (
    <EditTransitButton />
  ) : (
    <SchedulePill />
  );

/** Places know nothing of rides and journeys, so the button with their settings joins the search here. */
export const SearchStage = () => <SearchModalFlow TripSettings={TripSettings} />;
