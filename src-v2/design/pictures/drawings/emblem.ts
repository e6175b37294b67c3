import { circle, type Drawing } from './drawing';

const [DEEP, BRIGHT, PALE] = ['#12355B', '#1F6FC4', '#DCEBFA'];

/** A public service's emblem: a road that leads to the sun, in a ring. */
export const drawnEmblem = {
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
} satisfies Record<string, Drawing>;
