import { useEffect } from 'react';
import { dispatch } from '@/app/store/store';
import { homeCardChosen } from './home-card-slice';
import { useHomeAdvertisement } from './use-home-advertisement';

/** Chooses the home screen's card. The previous card stays until all the offers have loaded. */
export function HomeCardSource() {
  const { advertisement, isLoading } = useHomeAdvertisement();
  const chosen = JSON.stringify(advertisement ?? null);
  useEffect(() => {
    if (!isLoading) dispatch(homeCardChosen(JSON.parse(chosen)));
  }, [chosen, isLoading]);
  return null;
}
