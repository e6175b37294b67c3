/*
 * Turns the raw settings of the carousel's ad slide into usable values and puts that slide in its
 * place among the others.
 */
import type { AdSlot } from '@/config/editions/app-config';
import { adUnitPath } from '../network/ad-slots';

/** The ad's id among the slides of the home's carousel. */
export const AD_SLOT_ID = '__home_ad_slot__';
const DEFAULT_CAROUSEL_AD_RADIUS = 22;

interface RawAdSlot {
  enabled?: unknown;
  position?: number;
  radius?: number;
  format?: string;
  unitCode?: string;
  sizes?: string[];
}

export interface CarouselAdSlot {
  enabled: boolean;
  position: number;
  radius: number;
  format: 'native' | 'banner';
  override: Partial<AdSlot>;
}

export const isAdSlot = (id: string) => id === AD_SLOT_ID;

export const adSlotVisible = (slot: { isDrusk: boolean; googleAdsEnabled: boolean; state: string }) =>
  slot.isDrusk && slot.googleAdsEnabled && slot.state !== 'empty';

/**
 * Only a literal true enables the slot, and a format other than native becomes banner. A position
 * of 2.7 becomes 2, and -1 becomes 0. Without a unitCode the override's unitId stays undefined, so
 * resolveAdSlot takes the placement's own unit.
 */
export function resolveCarouselAdSlot(raw: RawAdSlot = {}): CarouselAdSlot {
  const { position = 0, radius = DEFAULT_CAROUSEL_AD_RADIUS, unitCode, sizes } = raw;
  return {
    enabled: raw.enabled === true,
    position: Math.max(0, Math.floor(position)),
    radius,
    format: raw.format === 'native' ? 'native' : 'banner',
    override: { unitId: unitCode ? adUnitPath(unitCode) : undefined, sizes },
  };
}

/**
 * Returns a new array and leaves the given one as it is. Among 3 items, position 5 puts the item
 * last.
 */
export const insertAdSlot = <Item>(items: readonly Item[], item: Item, position: number): Item[] => {
  const at = Math.min(Math.max(0, position), items.length);
  return [...items.slice(0, at), item, ...items.slice(at)];
};
