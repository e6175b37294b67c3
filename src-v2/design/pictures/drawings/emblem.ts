/*
 * Describes two small signs, each in a box of its own size, 64 by 64 and 16 by 20, and not in the
 * vehicles' box.
 */
import { circle, type Drawing } from './drawing';

/**
 * DEEP is both the outer ring and the road, BRIGHT the land, PALE the sky.
 */
const [DEEP, BRIGHT, PALE] = ['#12355B', '#1F6FC4', '#DCEBFA'];

/**
 * With satisfies, each entry is checked as a Drawing while the exact keys stay known to the table
 * that spreads them. In the emblem the sun, centred at y 27 with radius 7, ends at the horizon at
 * y 34.
 */
export const drawnEmblem = {
  /** A public service's: a road that leads to the sun, in a ring. */
  transportEmblem: {
    box: [64, 64],
    shapes: [
      { d: circle(32, 32, 31), fill: DEEP },
      { d: circle(32, 32, 27), fill: '#FFFFFF' },
      { d: circle(32, 32, 24.5), fill: PALE },
      { d: circle(32, 27, 7), fill: '#F8B62D' },
      {
        d: 'M32 12v5M21.400 16.400l3.500 3.500M42.600 16.400l-3.500 3.500M17 27h5M42 27h5',
        stroke: '#F8B62D',
        strokeWidth: 2.4,
      },
      { d: 'M7.500 34h49A24.500 24.500 0 0 1 7.500 34z', fill: BRIGHT },
      { d: 'M28.500 34h7l6.500 20.400a24.500 24.500 0 0 1-20 0z', fill: DEEP },
      { d: 'M32 37v4M32 44v5M32 52v3', stroke: '#FFFFFF', strokeWidth: 1.8 },
    ],
  },
  /** Made to be read at ten points. */
  metroFront: {
    box: [16, 20],
    shapes: [
      { d: 'M4.500 15.500L2 20M11.500 15.500L14 20', stroke: '#5B3FA8', strokeWidth: 1.8 },
      { d: 'M1 5a5 5 0 0 1 5-5h4a5 5 0 0 1 5 5v9a3 3 0 0 1-3 3H4a3 3 0 0 1-3-3z', fill: '#6D4BC3' },
      { d: 'M3.500 5.500h9v5h-9z', fill: '#FFFFFF' },
      { d: `${circle(4.7, 13.7, 1.2)}${circle(11.3, 13.7, 1.2)}`, fill: '#FFE35A' },
    ],
  },
} satisfies Record<string, Drawing>;
