/*
 * Each design sits behind a dynamic import of its own. The loader and the component both choose by
 * `estimatesVariant` and both fall back to classic, so the design that is loaded ahead is also the
 * one that gets drawn.
 */
import { preloadable } from '@/app/routes/lazy-screen';
import { store } from '@/app/store/store';
import { createVariantComponent } from '@/config/create-variant-component';
import { selectAppConfig } from '@/config/selectors';

const designs = {
  classic: preloadable(async () => (await import('./classic/ChooseRideView')).ChooseRideView),
  ferrox: preloadable(async () => (await import('./ferrox/FerroxChooseRideView')).FerroxChooseRideView),
};

/** Loads the running edition's design, and no other. */
export const loadChooseRideDesign = () =>
  (designs[selectAppConfig(store.getState()).uiConfig.estimatesVariant] ?? designs.classic).load();

export const ChooseRideDesign = createVariantComponent({
  name: 'estimates',
  variants: { classic: designs.classic.Component, ferrox: designs.ferrox.Component },
  select: ({ uiConfig }) => uiConfig.estimatesVariant,
  fallback: 'classic',
});
