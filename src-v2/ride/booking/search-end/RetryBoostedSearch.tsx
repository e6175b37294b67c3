import { useAppSelector } from '@/app/store/hooks';
import { selectIsBeingBooked } from '../../search/record/search-selectors';
import { BoostButton } from '../boost/BoostButton';
import { BoostCard } from '../boost/BoostCard';
import { FareRow } from '../looking/FareRow';
import { RetryIcon } from './RetryIcon';
import { SearchEnd } from './SearchEnd';

/** The stage of the home sheet after no driver has taken the ride: a boost makes the next search more likely to succeed. */
export function RetryBoostedSearch() {
  const isSearching = useAppSelector(selectIsBeingBooked);
  return (
    <SearchEnd
      icon={<RetryIcon />}
      titleKey="NoDriverFound"
      descriptionKey="NoDriverFoundDescription"
      isSearching={isSearching}
      searchButton={<BoostButton alwaysSearch />}
    >
      <FareRow />
      <BoostCard />
    </SearchEnd>
  );
}
