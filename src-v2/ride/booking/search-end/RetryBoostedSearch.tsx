import { SearchWarningType } from '@/app/session/session-enums';
import { useAppSelector } from '@/app/store/hooks';
import { defineTexts } from '@/i18n/define-texts';
import { selectIsBeingBooked } from '../../search/record/search-selectors';
import { BoostButton } from '../boost/BoostButton';
import { BoostCard } from '../boost/BoostCard';
import { FareRow } from '../looking/FareRow';
import { RetryIcon } from './RetryIcon';
import { SearchEnd } from './SearchEnd';

const texts = defineTexts({
  OffersRanOut: 'The drivers’ offers have run out',
  OffersRanOutDescription: 'Search again for new ones. You don’t have to add a tip.',
});

/**
 * The stage of the home sheet after no driver has taken the ride: a boost makes the next
 * search more likely to succeed.
 */
export function RetryBoostedSearch() {
  const isSearching = useAppSelector(selectIsBeingBooked);
  // Whoever was still choosing isn't to pay more because of "busy" drivers.
  const hadOffers = useAppSelector(({ session }) => session.searchWarning === SearchWarningType.OffersRanOut);
  return (
    <SearchEnd
      icon={<RetryIcon />}
      titleKey={hadOffers ? texts.OffersRanOut : 'NoDriverFound'}
      descriptionKey={hadOffers ? texts.OffersRanOutDescription : 'NoDriverFoundDescription'}
      isSearching={isSearching}
      searchButton={<BoostButton alwaysSearch />}
    >
      <FareRow />
      <BoostCard />
    </SearchEnd>
  );
}
