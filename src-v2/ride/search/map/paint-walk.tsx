import type { LatLngV2 } from '@/app/session/places';
import { formatDistanceWithUnit } from '@/i18n/formats/distance';
import { getTranslationString } from '@/i18n/translate';
import { toLatLng } from '@/maps/geometry/spherical-geometry';
import type { MapHandle } from '@/maps/scene/map-handle';
import { viewMarker } from '@/maps/scene/marker-factories';
import { createMarkerSlots, createPaintMemo, signatureOf } from '@/maps/scene/marker-painting';
import type { PolylineInput } from '@/maps/scene/polyline-operations';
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

const SKIPPED_COLOR = '#8A94A6';
const legLook = { strokeColor: WALK_ACCENT, strokeWidth: 3.5, lineDashPattern: [1, 8] };
const directionsKeys = {
  pickup: walkTexts.SeeDirectionsToPickup,
  drop: walkTexts.SeeDirectionsToDestination,
};

/** What a mark shows and where, and the pin that does so. */
const markOf = (shown: object, pin: Omit<Parameters<typeof viewMarker>[0], 'id'>) => ({
  signature: signatureOf([shown, pin.coordinate]),
  pin,
});

/** The chip that names a walk, and the ring at its start. */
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
  const ring = { tone: isApplied ? 'origin' : 'candidate', accessibilityLabel: label } as const;
  return {
    chip: markOf(chip, {
      coordinate: toLatLng(collapsed ? corner : legMidpoint(end)),
      anchor: { x: collapsed ? 0 : 0.5, y: 0.5 },
      zIndex: 100,
      onPress: chip.tappable ? onTap : undefined,
      children: <WalkChip {...chip} />,
    }),
    ring: collapsed
      ? undefined
      : markOf(ring, {
          coordinate: toLatLng(isApplied ? origin : corner),
          zIndex: 97,
          children: <WalkRing {...ring} />,
        }),
  };
}

/** Draws the walks of one screen. What its map shows already is left alone. */
export function createWalkPainter() {
  const lines = createPaintMemo();
  const slots = createMarkerSlots();

  function paintLine(map: MapHandle, id: string, coordinates: LatLngV2[], lineLook: Partial<PolylineInput>) {
    if (coordinates.length > 1) {
      lines.paint(id, signatureOf(coordinates), () => map.addPolyline({ id, coordinates, ...lineLook }));
    } else if (lines.forget(id)) map.hidePolyline(id);
  }

  function paintMark(map: MapHandle, slot: string, mark: ReturnType<typeof markOf> | undefined) {
    if (mark) {
      slots.paint(map, slot, mark.signature, id => map.addMarker(viewMarker({ id, ...mark.pin })));
    } else slots.clear(map, slot);
  }

  /** Makes the map show exactly these walks. */
  function paint(map: MapHandle, overlay: WalkOverlay | undefined, look: WalkLook = {}) {
    for (const side of ['pickup', 'drop']) {
      const end = overlay?.ends.find(other => other.side === side);
      const skipped = end?.skipped.map(toLatLng) ?? [];
      const leg = end && !look.collapsed ? [end.origin, end.corner].map(toLatLng) : [];
      paintLine(map, `walkSkipped:${side}`, skipped, { strokeColor: SKIPPED_COLOR });
      paintLine(map, `walkLeg:${side}`, leg, legLook);
      const marks = end && marksOf(end, overlay?.mode === 'applied', look);
      paintMark(map, `walkRing:${side}`, marks?.ring);
      paintMark(map, `walkChip:${side}`, marks?.chip);
    }
  }

  return { paint, clear: (map: MapHandle) => paint(map, undefined) };
}
