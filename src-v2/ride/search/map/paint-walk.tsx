import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { getTranslationString } from '@/i18n/translate';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import type { MapHandle } from '@/maps/scene/map-handle';
import type { MarkerInput } from '@/maps/scene/marker-operations';
import { WALK_ACCENT } from '../walk/walk-colors';
import type { WalkSide } from '../walk/walk-options';
import type { WalkEnd, WalkOverlay } from '../walk/walk-scene';
import { walkTexts } from '../walk/walk-texts';
import { legMidpoint } from './map-framing';
import { WalkChip, type WalkChipProps, WalkRing } from './WalkMarks';

export interface WalkLook {
  /** From far away a walk is too short to be drawn: a chip at its corner stands for it. */
  collapsed?: boolean;
  /** A pin keeps the handler that it was drawn with, so these read the store when they are called. */
  handlers?: {
    /** Opens walking directions, for the sides that have them. */
    navigateTo?: Partial<Record<WalkSide, () => void>>;
    onPressChip?(): void;
  };
  focusEnd?(end: WalkEnd): void;
}

const WALK_GROUP = 'walk';
const SKIPPED_COLOR = '#8A94A6';
const legLook = { strokeColor: WALK_ACCENT, strokeWidth: 3.5, lineDashPattern: [1, 8] };
const directionsKeys = {
  pickup: walkTexts.SeeDirectionsToPickup,
  drop: walkTexts.SeeDirectionsToDestination,
};

function marksOf(end: WalkEnd, isApplied: boolean, { collapsed, handlers, focusEnd }: WalkLook) {
  const { side, origin, corner } = end;
  const distanceText = formatDistanceWithUnit(end.distanceMeters, 'Meter');
  const label = getTranslationString(walkTexts.WalkOption, [distanceText]);
  const navigate = isApplied && !collapsed ? handlers?.navigateTo?.[side] : undefined;
  const onTap = collapsed ? () => focusEnd?.(end) : (navigate ?? handlers?.onPressChip);
  const chip: WalkChipProps = {
    distanceText,
    tone: isApplied ? 'applied' : 'preview',
    placement: collapsed ? 'besidePin' : 'leg',
    accessibilityLabel: navigate ? `${getTranslationString(directionsKeys[side])}, ${distanceText}` : label,
    tappable: isApplied && !!onTap,
    directions: !!navigate,
  };
  const tone = isApplied ? 'origin' : 'candidate';
  // The map draws a pin again only if its id is new, so the id contains all that the pin shows.
  const chipMark: MarkerInput = {
    id: `walkChip:${side}:${Object.values(chip)}`,
    coordinate: toLatLng(collapsed ? corner : legMidpoint(end)),
    iconType: 'callout_primary',
    anchor: { x: collapsed ? 0 : 0.5, y: 0.5 },
    zIndex: 100,
    displayCalloutOnPress: chip.tappable ? onTap : undefined,
    children: <WalkChip {...chip} />,
  };
  const ringMark: MarkerInput = {
    id: `walkRing:${side}:${tone}:${label}`,
    coordinate: toLatLng(isApplied ? origin : corner),
    iconType: 'callout_primary',
    zIndex: 97,
    children: <WalkRing tone={tone} accessibilityLabel={label} />,
  };
  return collapsed ? [chipMark] : [ringMark, chipMark];
}

/** Makes the map show exactly these walks. */
export function paintWalk(map: MapHandle, overlay: WalkOverlay | undefined, look: WalkLook = {}) {
  const ends = overlay?.ends ?? [];
  for (const side of ['pickup', 'drop']) {
    const end = ends.find(other => other.side === side);
    const [leg, skipped] = [`walkLeg:${side}`, `walkSkipped:${side}`];
    if (end && end.skipped.length > 1) {
      map.addPolyline({ id: skipped, coordinates: end.skipped.map(toLatLng), strokeColor: SKIPPED_COLOR });
    } else map.hidePolyline(skipped);
    if (end && !look.collapsed) {
      map.addPolyline({ id: leg, coordinates: [end.origin, end.corner].map(toLatLng), ...legLook });
    } else map.hidePolyline(leg);
  }
  map.syncMarkers(
    WALK_GROUP,
    ends.flatMap(end => marksOf(end, overlay?.mode === 'applied', look)),
  );
}

export const clearWalk = (map: MapHandle) => paintWalk(map, undefined);
