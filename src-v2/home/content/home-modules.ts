import type { ComponentType } from 'react';
import { afterFirstContentFrame } from '@/app/launch/first-frame';
import { lazyPart } from '@/app/routes/lazy-screen';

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

/** Loads a section's code after home's first frame. When that fails, `SectionSlot` hides the section. */
export const section = (load: () => Promise<ComponentType>) =>
  lazyPart(async () => {
    await afterFirstContentFrame();
    return load();
  });

/**
 * What each section shows. A feature that fills one puts it in here; until then the list leaves it out:
 * `EXPLORE: section(async () => (await import('../spots/FamousSpots')).FamousSpots)`.
 */
const homeModules: Partial<Record<HomeModuleId, ComponentType>> = {
  VELKA_SERVICES: section(async () => (await import('../services/ServiceOptionList')).HomeServices),
  BANNERS: section(async () => (await import('../banners/HomeScreenCarousel')).HomeScreenCarousel),
  HOURLY_RENTALS: section(async () => (await import('../fares/HourlyRentals')).HourlyRentals),
  INTERCITY_RECOMMENDATIONS: section(async () => (await import('../fares/Intercity')).Intercity),
  NEARBY_EVENTS: section(async () => (await import('../events/NearbyEvents')).NearbyEvents),
  EXPLORE: section(async () => (await import('../spots/FamousSpots')).FamousSpots),
};

/** The sections of a city in its order. */
export const modulesOf = (ids: readonly string[]) =>
  ids.flatMap(id => {
    const Module = homeModules[id as HomeModuleId];
    return Module ? [{ id, Module }] : [];
  });
