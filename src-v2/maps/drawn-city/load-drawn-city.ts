import { buildSetting } from '@/platform/settings/build-settings';
import type { City } from '../city/city-data';

/**
 * The invented city that the demo shows as its map. A real build doesn't hold it, and
 * one with tiles doesn't load it.
 */
export async function loadDrawnCity(): Promise<City | undefined> {
  if (process.env.EXPO_PUBLIC_DEVTOOLS === 'true') {
    if (!buildSetting('MAP_STYLE_URL')) return require('../city/city-data').loadCity();
  }
  return undefined;
}
