/*
 * Draws the vehicles from above as picture data, facing north so that a marker's rotation can be
 * its heading. Cars come from one function that stretches a common outline by length, bonnet and
 * boot, while the auto and the bike are drawn by hand. These are built once at load and shared
 * through vehiclePictures. Buses share one outline too, but busPictureOf paints a new picture on
 * each call.
 */
import { MIDDLE } from '../scene/map-records';
import { BUS_TIERS, type BusTier, PLAIN_BUS } from './bus-tiers';
import { circle, type Picture, type PictureShape } from './picture';
import type { VehicleImageKey } from './vehicle-images';

/**
 * The colours of a car: `body` fills the outline, `edge` draws it and the mirrors, and `shade`
 * serves the roof and the bonnet's creases.
 */
interface Paint {
  body: string;
  edge: string;
  shade: string;
}

const GLASS = '#2A3240';
const white: Paint = { body: '#FFFFFF', edge: '#AEB7C4', shade: '#E4E9F0' };
const silver: Paint = { body: '#DDE3EB', edge: '#97A2B2', shade: '#C3CCD8' };
const black: Paint = { body: '#353C49', edge: '#171B23', shade: '#4A5262' };

/**
 * Comes first in each list of shapes, so that the vehicle is painted over it.
 */
const shadow = (d: string): PictureShape => ({ d, fill: '#14171F', opacity: 0.16 });

/** A car from above: `nose` and `tail` say how long its bonnet and its boot are. */
function car(length: number, { body, edge, shade }: Paint, nose: number, tail: number): Picture {
  // For the sedan, with length 60, nose 14 and tail 8, this gives end 57, glass 22 and rear 49.
  // The body's back edge lies at end + 2, so 59, just inside the box.
  const end = length - 3;
  const glass = nose + 8;
  // The roof panel is rear - glass - 8 long, 19 for the sedan. Length has to grow with nose and
  // tail, or the panel and the side windows shrink and turn over.
  const rear = end - tail;
  return {
    width: 21,
    height: (length * 21) / 30,
    box: [30, length],
    anchor: MIDDLE,
    shapes: [
      shadow(`M5 11q0-7 10-7t10 7v${length - 21}q0 9-10 9t-10-9z`),
      {
        d: `M4.2 ${nose + 7}l-2.4 1.4q-.6 1.6.6 1.8l2-.6zM25.8 ${nose + 7}l2.4 1.4q.6 1.6-.6 1.8l-2-.6z`,
        fill: edge,
      },
      {
        d: `M15 2.5q7.4 0 9.4 4.4q1 2.4 1 6.6v${end - 18}q0 6.5-10.4 6.5t-10.4-6.5v-${end - 18}q0-4.2 1-6.6q2-4.4 9.4-4.4z`,
        fill: body,
        stroke: edge,
        strokeWidth: 0.9,
      },
      {
        d: `M8 ${nose + 1.5}q7-3.4 14 0M9.5 6.5v${nose - 6}M20.5 6.5v${nose - 6}`,
        stroke: shade,
        strokeWidth: 1,
      },
      { d: `M6.6 ${nose + 2.6}q8.4-4 16.8 0l-2 5.8q-6.4-1.8-12.8 0z`, fill: GLASS },
      { d: `M8.2 ${rear - 4}q6.8 1.6 13.6 0l1.3 4.8q-8.1 2.7-16.2 0z`, fill: GLASS },
      {
        d: `M6 ${glass - 2.5}l1.9 4v${rear - glass - 3.5}l-1.9 3.6zM24 ${glass - 2.5}l-1.9 4v${rear - glass - 3.5}l1.9 3.6z`,
        fill: GLASS,
      },
      { d: `M9.6 ${glass + 2}q5.4-1.4 10.8 0v${rear - glass - 8}q-5.4 1.2-10.8 0z`, fill: shade },
      {
        d: 'M6.6 5.9q1.2-1.9 3.4-2.4l-.5 1.9q-1.4.4-2.6 1.7zM23.4 5.9q-1.2-1.9-3.4-2.4l.5 1.9q1.4.4 2.6 1.7z',
        fill: '#FFE9A8',
      },
      {
        d: `M6 ${end - 3.4}q.6 1.9 2.9 2.8l.2-1.4q-1.7-.7-2.5-2zM24 ${end - 3.4}q-.6 1.9-2.9 2.8l-.2-1.4q1.7-.7 2.5-2z`,
        fill: '#E5484D',
      },
    ],
  };
}

/**
 * The wheels come before the body, which hides their inner edges: the left one spans 3.4 to 6 and
 * the body begins at 5.4.
 */
const autoRickshaw: Picture = {
  width: 22,
  height: 34,
  box: [30, 46],
  anchor: MIDDLE,
  shapes: [
    shadow('M5 20q2-15 10-15t10 15v17q0 6-10 6t-10-6z'),
    { d: 'M13.6 1.8h2.8v5h-2.8z', fill: '#171B23' },
    { d: 'M3.4 31h2.6v8h-2.6zM24 31h2.6v8h-2.6z', fill: '#171B23' },
    {
      d: 'M15 3.5q5.4 0 7.4 7.5l2.2 9v18q0 5-9.6 5t-9.6-5v-18l2.2-9q2-7.5 7.4-7.5z',
      fill: '#1F9D55',
      stroke: '#14713C',
      strokeWidth: 0.9,
    },
    { d: 'M9.4 11.5q5.6-3.6 11.2 0l1.6 5.2q-7.2-2-14.4 0z', fill: GLASS },
    {
      d: 'M7.5 18.2q7.5-2.4 15 0v18.3q0 2.5-7.5 2.5t-7.5-2.5z',
      fill: '#FFD021',
      stroke: '#DDA800',
      strokeWidth: 0.8,
    },
    { d: 'M10.8 19.5v17.8M15 19v18.8M19.2 19.5v17.8', stroke: '#EDB90A', strokeWidth: 0.9 },
    { d: 'M7.2 39.9l2.6.9M22.8 39.9l-2.6.9', stroke: '#E5484D', strokeWidth: 1.5 },
  ],
};

/**
 * Painted from the ground up: wheels and handlebar, the bike, the rider's shoulders, the helmet
 * and its visor. The visor lies towards the top, which is the front.
 */
const bike: Picture = {
  width: 19,
  height: 35,
  box: [24, 44],
  anchor: MIDDLE,
  shapes: [
    shadow('M7 12q5-9 10 0v20q-5 9-10 0z'),
    { d: 'M10.4 2.5q1.6-1.8 3.2 0v9h-3.2zM10.2 33h3.6v7.5q-1.8 2-3.6 0z', fill: '#171B23' },
    { d: 'M3.5 13.2q4.5-3.4 8.5-3.4t8.5 3.4', stroke: '#4A5262', strokeWidth: 1.8 },
    {
      d: 'M9.4 9q2.6-2.6 5.2 0l1.2 12v13.5q-3.8 3-7.6 0v-13.5z',
      fill: '#F0562F',
      stroke: '#B93C1C',
      strokeWidth: 0.8,
    },
    {
      d: 'M4.7 13.5l1.3 7.5q1 3.5 6 3.5t6-3.5l1.3-7.5-2.3-.5-1.5 5.3q-3.5-1.6-7 0l-1.5-5.3z',
      fill: '#3D72B8',
    },
    { d: circle(12, 21, 5), fill: '#FFD021', stroke: '#D9A300', strokeWidth: 0.8 },
    { d: 'M8.4 18.4q3.6-3.2 7.2 0l-.9 1.5q-2.7-1.6-5.4 0z', fill: GLASS },
  ],
};

/**
 * The windscreen is at the top, so the bus faces north as well. A change of the width also changes
 * the scale in NearbyBus, which divides by it.
 */
const bus = ([body, outline, roof]: BusTier['paint']): Picture => ({
  width: 22,
  height: 52,
  box: [30, 72],
  anchor: MIDDLE,
  shapes: [
    shadow('M4 6h23v63h-23z'),
    {
      d: 'M6 2.5h18q2.5 0 2.5 2.5v62q0 2.5-2.5 2.5h-18q-2.5 0-2.5-2.5v-62q0-2.5 2.5-2.5z',
      fill: body,
      stroke: outline,
      strokeWidth: 1,
    },
    { d: 'M5.5 6.5q9.5-3.5 19 0l-1 5h-17z', fill: GLASS },
    { d: 'M8 17h14v12h-14zM8 47h14v14h-14z', fill: roof },
    { d: 'M10 33h10v10h-10z', fill: '#FFFFFF', opacity: 0.85 },
  ],
});

/** A bus in the colour of its tier, by the tier's marker variant or image key. */
export function busPictureOf(name: string | undefined) {
  // Both 'OrdinaryBus' and 'ordinary_bus' find the same tier. The plain bus's own names, an
  // unknown one and undefined match none and get the plain paint.
  const tier = Object.values(BUS_TIERS).find(each => each?.variant === name || each?.imageKey === name);
  return bus((tier ?? PLAIN_BUS).paint);
}

/**
 * The cars are all 21 wide and differ in height: 36.4, 42, 43.4 and 46.2 from mini to xl_plus. The
 * sedan's 8 extra units over the mini go half to the bonnet and half to the boot, so their roofs
 * are equally long.
 */
export const vehiclePictures: Record<VehicleImageKey, Picture> = {
  auto: autoRickshaw,
  bike,
  mini: car(52, white, 10, 4),
  sedan: car(60, white, 14, 8),
  xl: car(62, silver, 12, 4),
  xl_plus: car(66, black, 13, 5),
};
