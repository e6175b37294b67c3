/*
 * Picks one of three search bar designs from the UI configuration. Callers pass just the press
 * handler and perhaps a test id; the city's icon setting and the rider's active bookings are read
 * here and handed to the design as props.
 */
import { selectActiveBookingIds } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { createVariantComponent } from '@/config/create-variant-component';
import { getCityComponentConfig, useConfigContext } from '@/config/ui-config/ConfigProvider';
import { SearchBarClassic } from './SearchBarClassic';
import { SearchBarFerrox } from './SearchBarFerrox';
import { SearchBarSivrel } from './SearchBarSivrel';
import type { SearchBarProps } from './search-bar-props';

const Design = createVariantComponent<SearchBarProps, 'classic' | 'ferrox' | 'sivrel'>({
  name: 'home.searchBar',
  variants: { classic: SearchBarClassic, ferrox: SearchBarFerrox, sivrel: SearchBarSivrel },
  // Has to name a key of `variants`: 'sivrel', for one, leads to SearchBarSivrel.
  select: ({ uiConfig }) => uiConfig.homeScreenVariants.searchBar,
  fallback: 'classic',
});

/** "Where are you going?", in the edition's design. */
export function SearchBar(props: Pick<SearchBarProps, 'testID' | 'onPressSearchInput'>) {
  const { showSearchButtonIcon } = getCityComponentConfig(useConfigContext());
  // One active booking is enough.
  const haveActiveRides = useAppSelector(selectActiveBookingIds).length > 0;
  return <Design {...props} showSearchButtonIcon={showSearchButtonIcon} haveActiveRides={haveActiveRides} />;
}
