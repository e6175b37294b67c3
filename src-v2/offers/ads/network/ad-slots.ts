import type { AdSlot } from '@/config/editions/app-config';
import { buildSetting } from '@/platform/settings/build-settings';
import { type AdPlacementName, getAdSizes, unitCodeOf } from '../ad-units';

type SlotOverrides = Partial<Record<string, Partial<AdSlot>>>;

export const adUnitPath = (unitCode: string) => `/${buildSetting('AD_MANAGER_CODE')}/${unitCode}`;
const getAdUnitId = (placement: AdPlacementName) => adUnitPath(unitCodeOf(placement));

/** The ad network's unit for a placement, as built in or as the edition or the screen wants it. */
export function resolveAdSlot(placement: AdPlacementName, overrides: SlotOverrides) {
  const { unitId, sizes, enabled = true } = overrides[placement] ?? {};
  return {
    unitId: unitId ?? getAdUnitId(placement),
    sizes: sizes?.length ? sizes : getAdSizes(placement),
    enabled,
  };
}

export interface AdFill {
  height?: number;
  radius: number;
}

/** Width and height of a size such as "343x108". Nothing for slots of no fixed size. */
export function fixedSizeOf(sizes: readonly string[]) {
  const [, width, height] = /^(\d+)x(\d+)$/.exec(sizes[0] ?? '') ?? [];
  return width && height && !sizes.includes('FLUID')
    ? { width: Number(width), height: Number(height) }
    : undefined;
}

/** How large a banner is drawn to cover the box that a screen keeps for it, once the box's width is known. */
export function fillOf(size: { width: number; height: number }, fill: AdFill, boxWidth: number | undefined) {
  const height = fill.height ?? (boxWidth ? (boxWidth * size.height) / size.width : size.height);
  const scale = boxWidth ? Math.max(boxWidth / size.width, height / size.height) : 1;
  return { height, scale };
}
