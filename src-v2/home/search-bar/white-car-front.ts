import { circle, type Picture } from '@/maps/markers/picture';
import { MIDDLE } from '@/maps/scene/map-records';

/** A white car seen from the front. */
export const whiteCarFront: Picture = {
  width: 86,
  height: 46,
  box: [86, 46],
  anchor: MIDDLE,
  shapes: [
    {
      d: 'M10 38h12v6a2 2 0 0 1-2 2h-8a2 2 0 0 1-2-2zM64 38h12v6a2 2 0 0 1-2 2h-8a2 2 0 0 1-2-2z',
      fill: '#14171F',
    },
    { d: 'M22 4q2-3 6-3h30q4 0 6 3l8 14q6 2 7 8v12q0 3-3 3H10q-3 0-3-3V26q1-6 7-8z', fill: '#FFFFFF' },
    { d: 'M26 6h34l6 12H20z', fill: '#2B3442' },
    { d: 'M28 27h30v7H28z', fill: '#DFE3EA' },
    { d: circle(17, 27, 4), fill: '#FFE9A8' },
    { d: circle(69, 27, 4), fill: '#FFE9A8' },
  ],
};
