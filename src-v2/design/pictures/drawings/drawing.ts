export interface DrawnShape {
  d: string;
  fill?: string;
  stroke?: string;
  strokeWidth?: number;
  opacity?: number;
}

/** A picture as data: shapes in a box, from the back to the front. */
export interface Drawing {
  box: readonly [width: number, height: number];
  shapes: readonly DrawnShape[];
  /** Other drawings, smaller, on top. */
  insets?: readonly { drawing: Drawing; x: number; y: number; scale: number }[];
}

export const ellipse = (x: number, y: number, rx: number, ry: number) =>
  `M${x - rx} ${y}a${rx} ${ry} 0 1 0 ${2 * rx} 0a${rx} ${ry} 0 1 0 ${-2 * rx} 0z`;
export const circle = (x: number, y: number, r: number) => ellipse(x, y, r, r);

/** All vehicles stand on the same ground and face right. */
export const VEHICLE_BOX = [240, 140] as const;
export const GROUND = 126;

export const groundShadow = (from: number, to: number): DrawnShape => ({
  d: ellipse((from + to) / 2, GROUND, (to - from) / 2, 5),
  fill: '#14171F',
  opacity: 0.14,
});

/** A leaf on a vehicle that drives on a battery. */
export const leaf = (x: number, y: number): DrawnShape[] => [
  { d: `M${x} ${y}q0-12 14-12q1 14-9 14q-5 0-5-2z`, fill: '#FFFFFF', stroke: '#14A255', strokeWidth: 0.8 },
  { d: `M${x - 2} ${y + 4}q3-7 9-10`, stroke: '#14A255', strokeWidth: 1.6 },
];

/** Two vehicles, the second one in front. */
export const pair = (behind: Drawing, before: Drawing): Drawing => ({
  box: VEHICLE_BOX,
  shapes: [],
  insets: [
    { drawing: behind, x: 62, y: 12, scale: 0.74 },
    { drawing: before, x: 0, y: 44, scale: 0.69 },
  ],
});

const spoke = (x: number, y: number, r: number, angle: number) =>
  `M${x} ${y}L${(x + r * Math.cos(angle)).toFixed(1)} ${(y + r * Math.sin(angle)).toFixed(1)}`;

/** A wheel with its five spokes, standing on the ground. */
export function wheel(x: number, r: number, rim = '#D5DBE4'): DrawnShape[] {
  const y = GROUND - r;
  const hub = r * 0.62;
  const spokes = [0, 1, 2, 3, 4].map(i => spoke(x, y, hub - 1, -Math.PI / 2 + (i * 2 * Math.PI) / 5));
  return [
    { d: circle(x, y, r), fill: '#20252E' },
    { d: circle(x, y, hub), fill: '#6D7786' },
    { d: spokes.join(''), stroke: rim, strokeWidth: r * 0.2 },
    { d: circle(x, y, hub), stroke: rim, strokeWidth: 1.6 },
    { d: circle(x, y, r * 0.16), fill: '#FFFFFF' },
  ];
}
