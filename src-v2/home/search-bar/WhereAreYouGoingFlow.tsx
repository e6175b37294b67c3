import { useState } from 'react';
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { createVariantComponent } from '@/config/create-variant-component';
import { getCityComponentConfig, useConfigContext } from '@/config/ui-config/ConfigProvider';
import { ComingSoonModal } from './ComingSoonModal';
import { SearchBarClassic } from './SearchBarClassic';
import { SearchBarFerrox } from './SearchBarFerrox';
import { SearchBarSivrel } from './SearchBarSivrel';
import type { SearchBarProps } from './search-bar-props';
import { useOpenHomeSearch } from './use-open-home-search';

const SearchBar = createVariantComponent<SearchBarProps, 'classic' | 'ferrox' | 'sivrel'>({
  name: 'home.searchBar',
  variants: { classic: SearchBarClassic, ferrox: SearchBarFerrox, sivrel: SearchBarSivrel },
  select: ({ uiConfig }) => uiConfig.homeScreenVariants.searchBar,
  fallback: 'classic',
});

/** The way into a ride. */
export function WhereAreYouGoingFlow({ recenterLocation }: { recenterLocation(): void }) {
  const [isNoticeOpen, setIsNoticeOpen] = useState(false);
  const { showSearchButtonIcon } = getCityComponentConfig(useConfigContext());
  const haveActiveRides = useAppSelector(selectActiveBookingIds).length > 0;
  const open = useOpenHomeSearch({
    recenterLocation,
    source: 'wryg_searchInput',
    onRideHailingDisabled: () => setIsNoticeOpen(true),
  });
  return (
    <>
      <SearchBar
        onPressSearchInput={open}
        showSearchButtonIcon={showSearchButtonIcon}
        haveActiveRides={haveActiveRides}
      />
      <ComingSoonModal
        visible={isNoticeOpen}
        onClose={() => setIsNoticeOpen(false)}
        message="This will be available in future versions of the application"
      />
    </>
  );
}
