/*
 * Draws the pictures for services rather than single vehicles: tickets, passes, a boat, a festival
 * tent and cars in a setting. Scenes with a car reuse the finished car drawings as scaled insets
 * instead of repeating their paths. Insets lie above a drawing's own shapes, so hills, calendar
 * and pickup zone are plain shapes, while whatever must cover a car has to be an inset itself. The
 * two passes share one builder and differ in colours and emblem.
 */
import { drawnTransit } from './buses-and-trains';
import { drawnCars } from './cars';
import {
  circle,
  type Drawing,
  type DrawnShape,
  ellipse,
  GROUND,
  groundShadow,
  pair,
  VEHICLE_BOX,
} from './drawing';

/**
 * Local to this module; the family picture has a constant of the same name with another colour.
 */
const INK = '#39424F';

/** Two entrance tickets, one leaning behind the other. */
const tickets: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    groundShadow(44, 204),
    {
      d: 'M66 40L176 14L182 38C174 40 172 52 182 56L190 90L80 116L74 92C84 88 82 76 70 74z',
      fill: '#F2845C',
      stroke: '#C95F3A',
      strokeWidth: 1.4,
    },
    {
      d: 'M38 52h150v20c-12 0-12 20 0 20v22H38V92c12 0 12-20 0-20z',
      fill: '#FFD24A',
      stroke: '#D9A21B',
      strokeWidth: 1.4,
    },
    { d: 'M146 58v6m0 6v6m0 6v6m0 6v6', stroke: '#B98B00', strokeWidth: 2.4 },
    { d: 'M62 72h62M62 84h46M62 96h54', stroke: INK, strokeWidth: 4.4, opacity: 0.75 },
    { d: 'M166 73l3 7 7 1-5 5 1 7-6-4-6 4 1-7-5-5 7-1z', fill: INK },
  ],
};

/** A rowing boat with a roof on a lake. */
const boat: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: 'M10 112q20-10 40 0t40 0t40 0t40 0t40 0t20-4v22H10z', fill: '#7CC7F2' },
    { d: 'M62 34h104l14 16H48z', fill: '#EA4848', stroke: '#B92F2F', strokeWidth: 1.2 },
    { d: 'M84 34l-8 16h20l4-16zM128 34l4 16h20l-8-16z', fill: '#FFFFFF', opacity: 0.9 },
    { d: 'M66 50v36M164 50v36M115 50v36', stroke: INK, strokeWidth: 4 },
    {
      d: 'M24 82h182c4 0 6 3 4 7l-12 22c-2 4-6 6-10 6H50c-5 0-9-2-11-6L22 88c-2-3-1-6 2-6z',
      fill: '#C98442',
      stroke: '#8E5A28',
      strokeWidth: 1.4,
    },
    { d: 'M31 96h172', stroke: '#FFE2BC', strokeWidth: 4 },
    { d: 'M8 118q20-9 40 0t40 0t40 0t40 0t40 0t24-4v20H8z', fill: '#3E9EDB' },
  ],
};

/** A marquee with garlands and lamps, as neighbourhoods put up for a festival. */
const pandal: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    groundShadow(30, 210),
    { d: `M46 64h148v${GROUND - 64}H46z`, fill: '#FFE9C7', stroke: '#D9A21B', strokeWidth: 1.4 },
    { d: `M92 ${GROUND}V96q0-24 28-24t28 24v${GROUND - 96}z`, fill: '#B92F2F' },
    { d: `M106 ${GROUND}V100q0-14 14-14t14 14v${GROUND - 100}z`, fill: '#FFD24A' },
    {
      d: 'M120 8q10 26 84 46l-6 14H42l-6-14q74-20 84-46z',
      fill: '#EA4848',
      stroke: '#B92F2F',
      strokeWidth: 1.4,
    },
    { d: 'M120 8q4 30 26 60H94q22-30 26-60z', fill: '#FFFFFF', opacity: 0.85 },
    { d: 'M46 70q18 20 37 0q18 20 37 0q18 20 37 0q18 20 37 0', stroke: '#F2845C', strokeWidth: 5 },
    { d: circle(65, 98, 6) + circle(175, 98, 6), fill: '#F2845C' },
  ],
};

/**
 * Both hands are one line, from the long hand's tip to the centre and on to the short hand's tip.
 * For (196, 34) and radius 30 it runs (196, 17.2), (196, 34), (208.6, 41.8), which reads as four
 * o'clock. The line width stays 4 at any radius. The shapes are returned without a box, so
 * carByTheHour wraps them in a full-size inset at scale 1, listed after the sedan to lie over it.
 */
const clock = (x: number, y: number, r: number): DrawnShape[] => [
  { d: circle(x, y, r), fill: '#FFFFFF', stroke: INK, strokeWidth: 4 },
  { d: `M${x} ${y - r * 0.56}V${y}L${x + r * 0.42} ${y + r * 0.26}`, stroke: INK, strokeWidth: 4 },
];

/** A car that is the rider's for some hours. */
const carByTheHour: Drawing = {
  box: VEHICLE_BOX,
  shapes: [],
  insets: [
    { drawing: drawnCars.sedan, x: 0, y: 22, scale: 0.84 },
    { drawing: { box: VEHICLE_BOX, shapes: clock(196, 34, 30) }, x: 0, y: 0, scale: 1 },
  ],
};

/** A car in front of the hills beyond the city. */
const carInTheHills: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: circle(176, 34, 14), fill: '#FFD24A' },
    { d: `M6 ${GROUND}L74 30L118 90L150 52L234 ${GROUND}z`, fill: '#A9D8B4' },
    { d: `M70 ${GROUND}L150 52L234 ${GROUND}z`, fill: '#7FC193' },
  ],
  insets: [{ drawing: drawnCars.suv, x: 22, y: 34, scale: 0.74 }],
};

/** A car on a day of the calendar. */
const carOnADay: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    {
      d: 'M130 8h88a8 8 0 018 8v76a8 8 0 01-8 8h-88a8 8 0 01-8-8V16a8 8 0 018-8z',
      fill: '#FFFFFF',
      stroke: INK,
      strokeWidth: 3,
    },
    { d: 'M122 32V16a8 8 0 018-8h88a8 8 0 018 8v16z', fill: '#EA4848' },
    { d: 'M138 48h12M166 48h12M194 48h12M166 68h12M194 68h12', stroke: '#8B98AA', strokeWidth: 8 },
  ],
  insets: [{ drawing: drawnCars.hatchback, x: 0, y: 34, scale: 0.74 }],
};

/** A taxi in the zone around a gate, where riders meet their drivers. */
const pickupZone: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: ellipse(120, 114, 112, 21), fill: '#DFF3E5', stroke: '#2F9E5B', strokeWidth: 2.4 },
    { d: ellipse(190, 114, 14, 4), fill: INK, opacity: 0.25 },
    { d: 'M190 112C172 86 162 72 162 52a28 28 0 0156 0c0 20-10 34-28 60z', fill: '#2F9E5B' },
    { d: circle(190, 52, 11), fill: '#FFFFFF' },
  ],
  insets: [{ drawing: drawnCars.taxi, x: 6, y: 34, scale: 0.64 }],
};

/** A pass with its rider's photo, in front of another one. */
const pass = (front: string, back: string, emblem: DrawnShape[]): Drawing => ({
  box: VEHICLE_BOX,
  shapes: [
    groundShadow(40, 204),
    { d: 'M66 22L186 8a10 10 0 0111 9l7 62a10 10 0 01-9 11L76 104z', fill: back },
    {
      d: 'M40 34h142a12 12 0 0112 12v62a12 12 0 01-12 12H40a12 12 0 01-12-12V46a12 12 0 0112-12z',
      fill: front,
    },
    { d: 'M44 52h34a5 5 0 015 5v38a5 5 0 01-5 5H44a5 5 0 01-5-5V57a5 5 0 015-5z', fill: '#FFFFFF' },
    { d: circle(61, 69, 8), fill: INK },
    { d: 'M46 100c0-10 6-17 15-17s15 7 15 17z', fill: INK },
    { d: 'M98 60h56M98 76h38', stroke: '#FFFFFF', strokeWidth: 6, opacity: 0.9 },
    ...emblem,
  ],
});

/**
 * The front colour goes first, then that of the card behind; both are strings, so swapping them
 * passes the type check. The emblem is drawn last, in absolute coordinates: this disc spans x 154
 * to 178 and y 86 to 110, inside the front card's lower right corner.
 */
const passCard = pass('#2E6EC1', '#9CC4F2', [
  { d: circle(166, 98, 12), fill: '#FFD24A' },
  { d: 'M160 98l4.500 4.500L172 94', stroke: INK, strokeWidth: 3.4 },
]);
/**
 * The line forms a letter M, centred on x 166 like the other pass's disc.
 */
const metroPassCard = pass('#7D4BFF', '#CDBBFF', [
  { d: 'M156 108V90l10 11 10-11v18', stroke: '#FFFFFF', strokeWidth: 5 },
]);

/**
 * An inset's ground lands at y + 126 * scale, which is how the cars were fitted to their scenes:
 * 34 + 126 * 0.64 is about 114.6 for the taxi, close to the middle of its zone at 114, and 34 +
 * 126 * 0.74 is about 127.2 for the car in the hills. Changing a scale therefore calls for a new
 * y. In busAndMetro the metro stands behind the bus.
 */
export const drawnServices = {
  passCard,
  metroPassCard,
  tickets,
  boat,
  pandal,
  carByTheHour,
  carInTheHills,
  carOnADay,
  pickupZone,
  busAndMetro: pair(drawnTransit.metro, drawnTransit.bus),
};
