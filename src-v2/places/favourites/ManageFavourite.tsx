import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { Screen } from '@/design/screen/Screen';
import { placesLabels } from '../places-labels';
import { DriverFavouriteUI } from './drivers/DriverFavouriteUI';
import { type FavouritesTab, FavouritesTabs } from './FavouritesTabs';
import { LocationFavouriteFlow } from './list/LocationFavouriteFlow';

/** The rider's saved places and, where operators allow them, favourite drivers. */
export function ManageFavourite() {
  const hasDrivers = useAppSelector(state => selectNewFeatureFlags(state).enableDriverFavourite);
  const [activeTab, setActiveTab] = useState<FavouritesTab>('Location');
  return (
    <Screen
      titleKey={placesLabels.Favourites}
      testID="favourites-screen-container"
      scrolls={false}
      isPadded={false}
    >
      {hasDrivers && <FavouritesTabs activeTab={activeTab} onChange={setActiveTab} />}
      {hasDrivers && activeTab === 'Drivers' ? <DriverFavouriteUI /> : <LocationFavouriteFlow />}
    </Screen>
  );
}
