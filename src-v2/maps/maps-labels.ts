import { defineTexts } from '@/i18n/define-texts';

/** What screen readers say around the map. */
export const mapsLabels = defineTexts({
  RecenterToCurrentLocation: 'Recenter to current location',
  RecenterMapOnRoute: 'Recenter map on route',
  MapMovedByArrowKeys: 'Map, moves with the arrow keys',
});
