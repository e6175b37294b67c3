import { circle, type Drawing } from './drawing';

/** A rupee coin, plain enough to be read at the size of a letter. */
export const drawnCoin: Drawing = {
  box: [48, 48],
  shapes: [
    { d: circle(24, 24, 23), fill: '#D99A16' },
    { d: circle(24, 24, 20), fill: '#F8C53A' },
    { d: 'M17 14h14M17 20h14M17 14c12 0 12 12 0 12l10 9', stroke: '#8A5A06', strokeWidth: 3 },
  ],
};
