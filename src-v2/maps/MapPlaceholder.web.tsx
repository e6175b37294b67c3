import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { CitySketch } from './drawn-city/CitySketch';
import { useStartView } from './use-start-view';

/** What the home map is going to show, while its screen still loads. */
export function MapPlaceholder() {
  const bottom = useAppSelector(state => selectAppConfig(state).uiConfig.homeScreenMapPaddingBottom);
  return <CitySketch {...useStartView()} padding={{ top: 0, right: 0, bottom, left: 0 }} />;
}
