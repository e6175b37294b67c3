/*
 * Puts cars together from two independent parts: a shape, which holds the paths and wheel
 * positions, and a paint, which holds the colours. `car` stacks them into one list of layers, and
 * a taxi sign or a leaf can go between the body and the wheels. Several cars share a shape, so an
 * edit to one outline shows in all of them.
 */
import { type Drawing, type DrawnShape, GROUND, groundShadow, leaf, VEHICLE_BOX, wheel } from './drawing';

interface Paint {
  body: string;
  /** The sill, away from the light. */
  shade: string;
  /** Gaps between doors. */
  line: string;
  /**
   * Used for the light line along the shoulder alone.
   */
  shine: string;
}

/**
 * In each paint the colours go from dark to light as `line`, `shade`, `body`, `shine`. A new paint
 * needs the same order for its gaps and sill to look recessed and its shoulder to look lit.
 */
const white: Paint = { body: '#EEF1F6', shade: '#C6CFDB', line: '#A5B0BF', shine: '#FFFFFF' };
const silver: Paint = { body: '#D3DAE4', shade: '#A9B4C3', line: '#8B98AA', shine: '#EEF2F7' };
const black: Paint = { body: '#2C323E', shade: '#171B23', line: '#0E1117', shine: '#6B7587' };
const yellow: Paint = { body: '#FFD506', shade: '#E0AC00', line: '#B98B00', shine: '#FFEE9A' };

/**
 * The same on every car, whatever its paint.
 */
export const GLASS = '#2B3A4E';
export const REFLECTION = '#5E7693';

/** The lines that make one car differ from another. All end where the wheels' axles lie. */
interface CarShape {
  /**
   * Painted right after the shadow, so every other part of the car lies over it.
   */
  outline: string;
  sill: string;
  /**
   * One closed path for each pane. The body shows through between panes as a pillar: the sedan's
   * panes end at x 118 and start again at 123, and the door line runs midway at 120.5.
   */
  windows: readonly string[];
  /**
   * Nothing clips these slanted strips to the glass, so their points have to stay within the
   * windows.
   */
  reflection: string;
  doors: string;
  shoulder: string;
  handles: string;
  headlight: string;
  taillight: string;
  /**
   * The x of each wheel's centre, which also places the arch above it.
   */
  wheels: readonly [rear: number, front: number];
  /**
   * The radius of both wheels. An arch reaches 4 further on each side, so the sedan's rear wheel
   * at 56 with 16.5 gets an arch from x 35.5 to 76.5.
   */
  wheelSize: number;
  /**
   * Together with `to`, the ends of the shadow on the ground. Nothing else uses them, so they have
   * to be set by hand when the outline gets longer or shorter.
   */
  from: number;
  to: number;
}

const sedan: CarShape = {
  outline:
    'M10 102C7 94 8 83 14 78C22 73 36 72 50 70C64 57 80 47 100 45C116 43.500 132 43.500 144 46C159 50 171 60 181 69C200 71 218 75 226 83C231 89 232 97 230 105C229 109 226 111 221 111L19 111C13 111 11 107 10 102z',
  sill: 'M10 99C80 104 170 104 231 100C231 107 229 111 221 111L19 111C13 111 10 107 10 99z',
  windows: [
    'M66 69C76 59 87 52 100 50.500L118 49.500L118 69z',
    'M123 49.500C134 49 141 50 147 52.500C156 56 164 62 170 69L123 69z',
  ],
  reflection: 'M84 69L100 50.500L108 50L93 69zM136 69L149 53.500L154 56.500L145 69z',
  doors: 'M120.500 50L120.500 103M76 72C74 84 78 98 84 104M171 70C173 82 170 92 162 104',
  shoulder: 'M18 81C70 75 170 75 222 84',
  handles: 'M100 80h10M150 80h10',
  headlight: 'M212 80C220 81 226 85 228 91L216 90C212 88 211 84 212 80z',
  taillight: 'M11 84C14 80 19 79 26 79L24 87L10 90z',
  wheels: [56, 184],
  wheelSize: 16.5,
  from: 8,
  to: 232,
};

/**
 * Shorter than the sedan, with its wheels 107 apart instead of 128. Its roof lies higher and
 * further back, so positions that suit one shape don't suit the other.
 */
const hatchback: CarShape = {
  outline:
    'M30 102C27 92 28 80 33 72C39 60 46 48 58 43C76 38 116 37 134 40C150 44 164 57 175 67C194 69 208 74 214 82C218 88 219 97 217 105C216 109 213 111 208 111L38 111C33 111 31 107 30 102z',
  sill: 'M30 99C80 104 160 104 218 100C218 107 216 111 208 111L38 111C33 111 30 107 30 99z',
  windows: [
    'M46 67C50 57 56 49 64 47C78 44.500 92 44 104 44L104 67z',
    'M109 44C122 44 130 45 136 47C147 52 157 60 164 67L109 67z',
  ],
  reflection: 'M72 67L86 44.500L94 44L80 67zM124 67L138 48L144 51L133 67z',
  doors: 'M106.500 45L106.500 103M166 68C168 80 164 92 156 104M62 70C62 82 66 96 74 104',
  shoulder: 'M36 80C80 74 160 74 210 83',
  handles: 'M87 79h10M140 79h10',
  headlight: 'M200 77C208 79 213 83 215 90L203 88C199 86 199 81 200 77z',
  taillight: 'M33 73L42 72C43 79 41 85 38 89L30 90C30 84 31 78 33 73z',
  wheels: [68, 175],
  wheelSize: 16.5,
  from: 28,
  to: 219,
};

/**
 * Its body ends at y 109, while the other two end at 111, and it stands on larger wheels.
 */
const suv: CarShape = {
  outline:
    'M12 100C9 88 10 74 14 66C18 52 24 38 34 33C60 28 120 28 140 31C155 35 168 48 179 60C200 62 218 66 226 74C231 81 232 92 230 102C229 107 226 109 221 109L20 109C15 109 13 105 12 100z',
  sill: 'M11 95C80 100 170 100 231 95C231 104 229 109 221 109L20 109C14 109 12 104 11 95z',
  windows: [
    'M28 60C31 49 35 41 41 39L62 37L62 60z',
    'M67 36.500L106 35.500L106 60L67 60z',
    'M111 35.500C126 35 135 36 141 38C152 43 161 52 168 60L111 60z',
  ],
  reflection: 'M78 60L92 36L101 35.700L87 60zM128 60L142 39L148 42L137 60z',
  doors:
    'M108.500 36L108.500 101M64.500 38L64.500 84M170 61C172 74 168 90 160 102M64.500 84C67 92 72 98 78 102',
  shoulder: 'M16 74C70 68 170 68 224 77',
  handles: 'M90 73h11M146 73h11',
  headlight: 'M210 69C219 70 226 74 228 81L214 81C210 78 209 73 210 69z',
  taillight: 'M13 68L22 67C23 76 22 83 19 88L11 89C10 81 11 74 13 68z',
  wheels: [56, 186],
  wheelSize: 19,
  from: 8,
  to: 233,
};

/** The dark arch above a wheel. */
const arch = (x: number, r: number, bottom: number): DrawnShape => ({
  d: `M${x - r - 4} ${bottom}C${x - r - 4} ${GROUND - 2 * r - 9} ${x + r + 4} ${GROUND - 2 * r - 9} ${x + r + 4} ${bottom}z`,
  fill: '#171B23',
});

/**
 * The layers go from back to front. The arches come after the body, sill and extras so that they
 * cut into them, and the wheels come last to stand in the arches. An extra that reaches into an
 * arch is therefore partly hidden.
 */
function car(shape: CarShape, paint: Paint, extras: readonly DrawnShape[] = []): Drawing {
  const { wheels, wheelSize, from, to } = shape;
  // The foot of the arches has to meet the lower edge of the outline. This compares the object
  // itself, so a copy or variant of `suv` would get 111.
  const bottom = shape === suv ? 109 : 111;
  return {
    box: VEHICLE_BOX,
    shapes: [
      groundShadow(from, to),
      { d: shape.outline, fill: paint.body, stroke: paint.line, strokeWidth: 1.2 },
      { d: shape.sill, fill: paint.shade },
      { d: shape.shoulder, stroke: paint.shine, strokeWidth: 2 },
      { d: shape.doors, stroke: paint.line, strokeWidth: 1.2 },
      ...shape.windows.map(d => ({ d, fill: GLASS })),
      { d: shape.reflection, fill: REFLECTION, opacity: 0.6 },
      { d: shape.handles, stroke: paint.line, strokeWidth: 2.4 },
      { d: shape.headlight, fill: '#FFF3C4' },
      { d: shape.taillight, fill: '#E5484D' },
      ...extras,
      ...wheels.map(x => arch(x, wheelSize, bottom)),
      ...wheels.flatMap(x => wheel(x, wheelSize)),
    ],
  };
}

/** A lit sign on the roof. */
const taxiSign = (x: number, roof: number): DrawnShape[] => [
  { d: `M${x - 15} ${roof}l3-9h24l3 9z`, fill: '#14171F' },
  { d: `M${x - 9} ${roof - 4.5}h18`, stroke: '#FFD506', strokeWidth: 3 },
];

/**
 * The numbers for signs and leaves are fitted to one shape by hand. The taxi's sign stands at x
 * 118 on y 45, which is about where the sedan's roof runs, with its base from 103 to 133. After a
 * change to an outline, check these too.
 */
export const drawnCars = {
  hatchback: car(hatchback, white),
  sedan: car(sedan, white),
  suv: car(suv, white),
  premiumSedan: car(sedan, silver),
  premiumSuv: car(suv, silver),
  blackSedan: car(sedan, black),
  blackSuv: car(suv, black),
  taxi: car(sedan, yellow, taxiSign(118, 45)),
  electricHatchback: car(hatchback, white, leaf(122, 98)),
  electricSedan: car(sedan, white, leaf(134, 100)),
  electricSuv: car(suv, white, leaf(124, 96)),
};
