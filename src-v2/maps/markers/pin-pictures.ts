/*
 * Holds the drawings of the pins and chooses one for a marker. Small builders put a glyph on a
 * drop, a disc or a journey's leg end, and the results are built once at load into two tables, one
 * by multimodal variant and one by icon type. pictureOf asks for buses first, then for other
 * vehicles, and only then looks in the tables. Buses and vehicles get their drawings from
 * vehicle-pictures.
 */
import { type ModeGlyph, modeGlyphs } from '@/design/icons/mode-glyphs';
import { MIDDLE } from '../scene/map-records';
import { BUS_TIERS, PLAIN_BUS } from './bus-tiers';
import { circle, type Picture } from './picture';
import { getVehicleImageKeyFromVariant } from './vehicle-images';
import { busPictureOf, vehiclePictures } from './vehicle-pictures';

const PICKUP = '#12A150';
const DROP = '#E5484D';
const INK = '#14171F';
const GATE = '#F78118';
const TRANSIT = '#2F6FDE';
const HAILED = '#6B35C9';

/**
 * An ellipse centred on (20, 42.5), where the drop's tip ends. The anchor's 42.5 / 46 names the
 * same height, so tip, shadow and map point have to move together.
 */
const ground = { d: 'M13.5 42.5a6.5 2.3 0 1 0 13 0a6.5 2.3 0 1 0-13 0z', fill: INK, opacity: 0.2 };

/** A drop whose tip stands on the point. */
const drop = (color: string, inner: Picture['shapes']): Picture => ({
  width: 40,
  height: 46,
  box: [40, 46],
  anchor: { x: 0.5, y: 42.5 / 46 },
  shapes: [
    ground,
    {
      d: 'M20 42.5c-1.2 0-1.9-.9-2.7-2.1c-3.4-5.3-12.8-10.8-12.8-21.4a15.5 15.5 0 0 1 31 0c0 10.6-9.4 16.1-12.8 21.4c-.8 1.2-1.5 2.1-2.7 2.1z',
      fill: color,
      stroke: '#FFFFFF',
      strokeWidth: 2,
    },
    ...inner,
  ],
});

/** A disc around the point. */
const disc = (size: number, color: string, inner: Picture['shapes'] = []): Picture => ({
  width: size,
  height: size,
  box: [32, 32],
  anchor: MIDDLE,
  shapes: [
    { d: circle(16, 17, 14), fill: INK, opacity: 0.14 },
    { d: circle(16, 16, 13.5), fill: '#FFFFFF' },
    { d: circle(16, 16, 9.5), fill: color },
    ...inner,
  ],
});

/**
 * Glyphs for a drop use its 40 by 46 box, in which the round head is centred on (20, 19).
 */
const hole = [{ d: circle(20, 19, 5.5), fill: '#FFFFFF' }];
const flag = [{ d: 'M15 12.5h10.5l-2.5 3.5l2.5 3.5h-8.7v6.5h-1.8z', fill: '#FFFFFF' }];
/**
 * The limbs have no fill, which PictureView turns into 'none', so only their strokes show.
 */
const walker = [
  { d: circle(20.5, 12, 2.3), fill: '#FFFFFF' },
  {
    d: 'M20 15.5l-1.5 5.5l3 2.5l1 5M18.5 21l-1.5 3.5l-2 3M16 19.5l1.5-3l3-1l2 3l2.5 1',
    stroke: '#FFFFFF',
    strokeWidth: 1.9,
  },
];
/**
 * The window runs in the opposite direction to the body's outline, so SVG's default fill rule
 * leaves it open and the drop's colour shows through.
 */
const busFront = [
  {
    d: 'M14.5 12.5h11q1 0 1 1v10.5q0 1-1 1h-.8v1.5h-2v-1.5h-5.4v1.5h-2v-1.5h-.8q-1 0-1-1v-10.5q0-1 1-1zM15.5 14.5v5h9v-5z',
    fill: '#FFFFFF',
  },
  { d: `${circle(16.5, 22.3, 0.9)}${circle(23.5, 22.3, 0.9)}`, fill: TRANSIT },
];

const pickup = disc(30, PICKUP, [{ d: circle(16, 16, 3.6), fill: '#FFFFFF' }]);
const stop = disc(26, INK, [{ d: 'M13 13h6v6h-6z', fill: '#FFFFFF' }]);

/**
 * Looked up by icon type, once the variant has found nothing.
 */
const pictures: Record<string, Picture> = {
  pickup,
  dropoff: drop(DROP, hole),
  customPickup: drop(PICKUP, walker),
  specialZone: disc(30, GATE, [{ d: 'M12.5 12.5h2v-1.5h3v1.5h2v8h-2v-6h-3v6h-2z', fill: '#FFFFFF' }]),
  lastDrop: drop('#7B8997', flag),
  stop1: stop,
  stop2: stop,
  pathPoint: disc(20, INK),
  stops: disc(14, '#7B8997'),
  you: disc(24, TRANSIT),
};

/** Where a leg of a planned journey begins or ends: a disc with the mode's glyph. */
const legEnd = (glyph: ModeGlyph, color: string): Picture => ({
  width: 30,
  height: 30,
  box: [40, 40],
  origin: [-8, -8],
  anchor: MIDDLE,
  shapes: [
    { d: circle(12, 13.5, 18), fill: INK, opacity: 0.16 },
    { d: circle(12, 12, 17), fill: color, stroke: '#FFFFFF', strokeWidth: 2.5 },
    ...modeGlyphs[glyph].map(d => ({ d, stroke: '#FFFFFF', strokeWidth: 2 })),
  ],
});

/** Small, since many of them stand around the rider. */
const stationNearby = (glyph: ModeGlyph, color: string): Picture => ({
  ...legEnd(glyph, color),
  width: 22,
  height: 22,
});

const stopVariants: Record<string, Picture> = {
  BusStopNearby: stationNearby('bus', TRANSIT),
  MetroNearby: stationNearby('metro', HAILED),
  WalkBeforeRide: legEnd('walk', '#656565'),
  BusBeforeRide: legEnd('bus', '#B86E00'),
  MetroBeforeRide: legEnd('metro', '#1F2D3D'),
  SubwayBeforeRide: legEnd('train', '#2F7D4F'),
  AutoBeforeRide: legEnd('auto', HAILED),
  BikeBeforeRide: legEnd('bike', HAILED),
  TaxiBeforeRide: legEnd('car', HAILED),
  BusStop: drop(TRANSIT, busFront),
  BusStopDest: drop(DROP, busFront),
  BusDepot: drop(INK, busFront),
  ShuttleSource: pickup,
  ShuttleSourceHome: pickup,
  ShuttleDest: drop(DROP, hole),
  ShuttleDestPin: drop(DROP, hole),
};

/**
 * Holds marker variants such as 'OrdinaryBus', not image keys such as 'ordinary_bus', so isBus is
 * false for the latter.
 */
const busVariants = new Set([PLAIN_BUS, ...Object.values(BUS_TIERS)].map(tier => tier?.variant));

export const isBus = (variant?: string) => busVariants.has(variant ?? '');

export interface PinLook {
  iconType?: string;
  vehicleVariant?: string;
  multimodalVariant?: string;
}

/** What a pin looks like. Some are only their callout, or what their caller puts in. */
export function pictureOf({ iconType, vehicleVariant, multimodalVariant }: PinLook): Picture | undefined {
  // With the icon type 'nearByBus', a missing or unknown variant still gives a bus, in the plain
  // paint.
  if (isBus(multimodalVariant) || iconType === 'nearByBus') return busPictureOf(multimodalVariant);
  // A variant that isn't known gets the auto's picture, so this branch doesn't come back empty.
  if (iconType === 'vehicle' || iconType === 'nearBy') {
    return vehiclePictures[getVehicleImageKeyFromVariant(vehicleVariant)];
  }
  // The variant wins: 'dropoff' with 'BusDepot' shows the depot's drop. An unknown variant leaves
  // the choice to the icon type, and if neither is known the result is undefined.
  return stopVariants[multimodalVariant ?? ''] ?? pictures[iconType ?? ''];
}
