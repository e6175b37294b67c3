/**
 * Builds a short looping-length animation as a plain object in the Lottie format. Values are
 * wrapped either as constants or as eased keyframes, and a layer builder puts them into a full
 * shape layer, with defaults for what a layer leaves out. The exported object passes a hopping dot
 * and a growing ring through that builder.
 */
const still = (value: number | number[]) => ({ a: 0, k: value });

/** From one value to another, gently. */
const moving = (...frames: [frame: number, value: number[]][]) => ({
  a: 1,
  k: frames.map(([t, s]) => ({ t, s, i: { x: [0.4], y: [1] }, o: { x: [0.6], y: [0] } })),
});

/**
 * At 30 frames a second this lasts two seconds. It ends the file, each layer and each keyframe
 * list alike; the keyframes at 15 and 30 don't move with it.
 */
const FRAMES = 60;

interface Layer {
  size: number;
  /** Red, green and blue, up to 1. */
  color: number[];
  /**
   * Left out, the dot is fully opaque, at 100.
   */
  opacity?: object;
  scale?: object;
  /**
   * Left out, the dot rests at [50, 50, 0], the middle of the 100 by 100 canvas.
   */
  position?: object;
}

/**
 * Scale is a percentage of size: the ring, 90 wide, is drawn 18 wide at 20 and reaches its full
 * width at 100.
 */
const dot = ({ size, color, opacity, scale, position }: Layer, index: number) => ({
  ty: 4,
  ddd: 0,
  ind: index + 1,
  sr: 1,
  ao: 0,
  bm: 0,
  ip: 0,
  op: FRAMES,
  st: 0,
  ks: {
    o: opacity ?? still(100),
    r: still(0),
    p: position ?? still([50, 50, 0]),
    a: still([0, 0, 0]),
    s: scale ?? still([100, 100, 100]),
  },
  shapes: [
    {
      ty: 'gr',
      it: [
        { ty: 'el', d: 1, p: still([0, 0]), s: still([size, size]) },
        { ty: 'fl', r: 1, c: still([...color, 1]), o: still(100) },
        { ty: 'tr', p: still([0, 0]), a: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100) },
      ],
    },
  ],
});

/** A dot that hops and sends out a ring, as the content of an animation file. */
export const arrivalAnimation = {
  v: '5.7.0',
  fr: 30,
  ip: 0,
  op: FRAMES,
  w: 100,
  h: 100,
  nm: 'arrival',
  ddd: 0,
  assets: [],
  layers: [
    {
      size: 24,
      color: [0.08, 0.64, 0.33],
      position: moving([0, [50, 50, 0]], [15, [50, 30, 0]], [30, [50, 50, 0]], [FRAMES, [50, 50, 0]]),
    },
    {
      size: 90,
      color: [0.75, 0.89, 0.8],
      opacity: moving([0, [0]], [30, [90]], [FRAMES, [0]]),
      scale: moving([0, [20, 20, 100]], [30, [20, 20, 100]], [FRAMES, [100, 100, 100]]),
    },
  ].map(dot),
};
