import type { ComponentType } from 'react';

/** The sections that a city's configuration can choose from and put in order. */
export const homeModuleIds = [
  'VELKA_SERVICES',
  'BANNERS',
  'HOURLY_RENTALS',
  'INTERCITY_RECOMMENDATIONS',
  'NEARBY_EVENTS',
  'EXPLORE',
] as const;
export type HomeModuleId = (typeof homeModuleIds)[number];

/** What each section shows. A feature that fills one puts it in here; until then the list leaves it out. */
const homeModules: Partial<Record<HomeModuleId, ComponentType>> = {};

/** The sections of a city in its order. */
export const modulesOf = (ids: readonly string[]) =>
  ids.flatMap(id => {
    const Module = homeModules[id as HomeModuleId];
    return Module ? [{ id, Module }] : [];
  });
