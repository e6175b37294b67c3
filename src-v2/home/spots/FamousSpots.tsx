/*
 * Chooses between two layouts of the city's places by a value of the UI configuration, and falls
 * back to the classic one.
 */
import { createVariantComponent } from '@/config/create-variant-component';
import { FamousSpotsClassic } from './FamousSpotsClassic';
import { FamousSpotsFerrox } from './FamousSpotsFerrox';

export const FamousSpots = createVariantComponent<object, 'classic' | 'ferrox'>({
  name: 'home.famousSpots',
  variants: { classic: FamousSpotsClassic, ferrox: FamousSpotsFerrox },
  select: ({ uiConfig }) => uiConfig.homeScreenVariants.famousSpots,
  fallback: 'classic',
});
