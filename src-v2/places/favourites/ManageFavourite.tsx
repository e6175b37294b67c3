/*
 * Puts the favourites screen together: the location list alone, or tabs that switch between it and
 * the drivers. The outer component reads the feature flag and keeps the active tab; the inner one
 * draws from props and reports a change as an action.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Screen } from '@/design/screen/Screen';
import { placesLabels } from '../places-labels';
import { DriverFavouriteUI } from './drivers/DriverFavouriteUI';
import { type FavouritesTab, FavouritesTabs } from './FavouritesTabs';
import type { ManageFavouriteAction } from './favourite-actions';
import { LocationFavouriteFlow } from './list/LocationFavouriteFlow';

interface ManageFavouriteUIProps {
  activeTab: FavouritesTab;
  hasDrivers: boolean;
  /**
   * Only the action's `tab` is used by the handler that is passed in; its `type` isn't looked at.
   */
  mcDispatch(action: ManageFavouriteAction): void;
}

const ManageFavouriteUI = ({ activeTab, hasDrivers, mcDispatch }: ManageFavouriteUIProps) => (
  <Screen
    titleKey={placesLabels.Favourites}
    testID="favourites-screen-container"
    scrolls={false}
    isPadded={false}
  >
    {hasDrivers && (
      <FavouritesTabs activeTab={activeTab} onChange={tab => mcDispatch({ type: 'SET_ACTIVE_TAB', tab })} />
    )}
    {hasDrivers && activeTab === 'Drivers' ? <DriverFavouriteUI /> : <LocationFavouriteFlow />}
  </Screen>
);

/** The rider's saved places and, where operators allow them, favourite drivers. */
export function ManageFavourite() {
  // If the flag goes off while Drivers is active, the tabs disappear and the locations show,
  // whatever tab is still in state.
  const hasDrivers = useAppSelector(state => selectNewFeatureFlags(state).enableDriverFavourite);
  const [activeTab, setActiveTab] = useState<FavouritesTab>('Location');
  return (
    <ManageFavouriteUI
      activeTab={activeTab}
      hasDrivers={hasDrivers}
      mcDispatch={({ tab }) => setActiveTab(tab)}
    />
  );
}
