import { circle, type Picture } from './picture';

/** The pin with which riders point at the map: a head on a thin foot whose end stands on the point. */
export const locationPin = (color: string): Picture => ({
  width: 44,
  height: 62,
  box: [44, 62],
  anchor: { x: 0.5, y: 59 / 62 },
  shapes: [
    { d: 'M16 59a6 2.4 0 1 0 12 0a6 2.4 0 1 0 -12 0z', fill: '#14171F', opacity: 0.22 },
    { d: 'M20.6 36h2.8v22q-1.4 1.6-2.8 0z', fill: color },
    { d: circle(22, 22, 19), fill: color, stroke: '#FFFFFF', strokeWidth: 2.5 },
    { d: circle(22, 22, 7), fill: '#FFFFFF' },
  ],
});
