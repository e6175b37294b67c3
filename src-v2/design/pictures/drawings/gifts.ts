/*
 * Draws rewards and money: a wrapped gift, piles of coins, a payout to a phone and a savings jar.
 * Small helpers return shapes for a coin, a pile or a sparkle, sized by the radius they are given,
 * and the pictures spread them into their lists. Where a helper's result stands in the list
 * decides what it covers. Three of the pictures use the vehicles' box and ground; the jar has a
 * box of its own.
 */
import { circle, type Drawing, type DrawnShape, ellipse, GROUND, groundShadow, VEHICLE_BOX } from './drawing';

/**
 * GOLD_SHADE gives coins their rim and thickness, GOLD their face, and GOLD_LIGHT the ring on
 * coins that lie flat.
 */
const [GOLD, GOLD_SHADE, GOLD_LIGHT] = ['#F8C53A', '#D99A16', '#FFE48A'];

/** A coin that is seen from the front. */
const coin = (x: number, y: number, r: number): DrawnShape[] => [
  { d: circle(x, y, r), fill: GOLD_SHADE },
  { d: circle(x - r * 0.08, y - r * 0.08, r * 0.9), fill: GOLD },
  { d: circle(x - r * 0.08, y - r * 0.08, r * 0.66), stroke: GOLD_SHADE, strokeWidth: r * 0.08 },
  {
    d: `M${x - r * 0.34} ${y - r * 0.36}h${r * 0.56}m${-r * 0.56} ${r * 0.24}h${r * 0.56}m${-r * 0.56} ${-r * 0.24}q${r * 0.42} 0 ${r * 0.36} ${r * 0.25}q0 ${r * 0.24} ${-r * 0.36} ${r * 0.24}l${r * 0.4} ${r * 0.4}`,
    stroke: '#A86F08',
    strokeWidth: r * 0.1,
  },
];

/** Coins that lie on one another, from the ground up. */
const stack = (x: number, rx: number, count: number): DrawnShape[] =>
  Array.from({ length: count }, (_, i) => GROUND - 6 - i * 9).flatMap(y => [
    { d: `M${x - rx} ${y - 7}v7a${rx} ${rx * 0.3} 0 0 0 ${2 * rx} 0v-7z`, fill: GOLD_SHADE },
    { d: ellipse(x, y - 7, rx, rx * 0.3), fill: GOLD },
    { d: ellipse(x, y - 7, rx * 0.7, rx * 0.19), stroke: GOLD_LIGHT, strokeWidth: 1.6 },
  ]);

/**
 * A star with four points, each at distance r from the centre. The curves' control points lie just
 * 0.2 r off the centre on both axes, which makes the sides bow inwards: for r 10 at (50, 50) the
 * first side runs from (50, 40) to (60, 50) by way of (52, 48).
 */
const sparkle = (x: number, y: number, r: number): DrawnShape => ({
  d: `M${x} ${y - r}q${r * 0.2} ${r * 0.8} ${r} ${r}q${-r * 0.8} ${r * 0.2} ${-r} ${r}q${-r * 0.2} ${-r * 0.8} ${-r} ${-r}q${r * 0.8} ${-r * 0.2} ${r} ${-r}z`,
  fill: '#FFD75E',
});

/**
 * The lid reaches down to y 67 and the box starts at 66, so no gap shows between them. Box and
 * both coins end at y 124: 106 + 18 and 112 + 12.
 */
const gift: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: circle(120, 70, 66), fill: '#FFF3C4' },
    groundShadow(62, 186),
    { d: 'M78 66h84v58H78z', fill: '#5B5BD6' },
    { d: 'M138 66h24v58h-24z', fill: '#4747B8' },
    { d: 'M111 66h18v58h-18z', fill: '#FFC53D' },
    { d: 'M71 50h98a3 3 0 013 3v14H68V53a3 3 0 013-3z', fill: '#6E6ADE' },
    { d: 'M110 50h20v17h-20z', fill: '#FFD75E' },
    {
      d: 'M120 50C108 26 84 22 84 36C84 46 104 50 120 50zM120 50C132 26 156 22 156 36C156 46 136 50 120 50z',
      fill: '#FFC53D',
      stroke: GOLD_SHADE,
      strokeWidth: 2.5,
    },
    { d: ellipse(120, 48, 8, 6), fill: '#E5A50A' },
    ...coin(176, 106, 18),
    ...coin(62, 112, 12),
    sparkle(52, 46, 9),
    sparkle(190, 38, 11),
    sparkle(178, 70, 5),
  ],
};

/**
 * The middle pile spans x 95 to 147 and overlaps its neighbours by 7 on each side, so it comes
 * last to stand in front. Its seventh coin has its face at 126 - 6 - 54 - 7 = 59, just low enough
 * for the upright coin, which ends at y 51. Another coin in the pile would raise it by 9 and run
 * into that one.
 */
const coins: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: circle(120, 70, 66), fill: '#E4F6EA' },
    groundShadow(48, 194),
    ...stack(78, 24, 3),
    ...stack(164, 24, 5),
    ...stack(121, 26, 7),
    ...coin(120, 32, 19),
    sparkle(66, 58, 9),
    sparkle(186, 46, 8),
    sparkle(156, 24, 6),
  ],
};

/** Money on its way into the rider's phone. */
const payout: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    { d: circle(120, 70, 66), fill: '#E6EEFF' },
    groundShadow(76, 170),
    { d: 'M98 16h44a8 8 0 018 8v94a8 8 0 01-8 8H98a8 8 0 01-8-8V24a8 8 0 018-8z', fill: '#1F2533' },
    { d: 'M98 22h44a3 3 0 013 3v92a3 3 0 01-3 3H98a3 3 0 01-3-3V25a3 3 0 013-3z', fill: '#FFFFFF' },
    { d: 'M113 22h14v3a2 2 0 01-2 2h-10a2 2 0 01-2-2z', fill: '#1F2533' },
    { d: circle(120, 58, 17), fill: '#17A05B' },
    { d: 'M111.500 58.500l6 6 11-12', stroke: '#FFFFFF', strokeWidth: 4 },
    { d: 'M104 86h32', stroke: '#C9D1DE', strokeWidth: 5 },
    { d: 'M110 98h20', stroke: '#E1E6EE', strokeWidth: 5 },
    ...coin(66, 52, 15),
    ...coin(176, 42, 13),
    ...coin(180, 96, 17),
    ...coin(60, 98, 11),
    sparkle(44, 74, 7),
    sparkle(200, 68, 7),
  ],
};

/**
 * Drawn from the inside out: glass, gold filling, coins, heart, then the lid, which hides the
 * jar's upper edge at y 34. The loose coin ends at y 23, one unit above the lid.
 */
const savingsJar: Drawing = {
  box: [120, 140],
  shapes: [
    { d: ellipse(60, 130, 44, 5), fill: '#14171F', opacity: 0.12 },
    {
      d: 'M28 34h64c2 8 14 14 14 30v50a14 14 0 01-14 14H28a14 14 0 01-14-14V64C14 48 26 42 28 34z',
      fill: '#DCEBFB',
    },
    { d: 'M18 84h84v30a10 10 0 01-10 10H28a10 10 0 01-10-10z', fill: '#F2B62B' },
    ...coin(34, 108, 13),
    ...coin(60, 111, 13),
    ...coin(86, 108, 13),
    ...coin(46, 91, 13),
    ...coin(74, 91, 13),
    {
      d: 'M60 78c-9-6-13-11-13-16a7 7 0 0113-4a7 7 0 0113 4c0 5-4 10-13 16z',
      fill: '#E5484D',
    },
    { d: 'M24 52v46', stroke: '#FFFFFF', strokeWidth: 5, opacity: 0.75 },
    { d: 'M26 24h68a4 4 0 014 4v5a4 4 0 01-4 4H26a4 4 0 01-4-4v-5a4 4 0 014-4z', fill: '#3B6FB6' },
    ...coin(60, 12, 11),
  ],
};

export const drawnGifts = { gift, coins, payout, savingsJar };
