/*
 * Describes the pictures that SafetyPicture draws, as plain data. Small helpers build shapes in
 * the coordinates of the scene box, each scene combines them with a palette and a badge, and the
 * scenes table maps asset names to the results. Everything is computed once, while the module
 * loads, so palettes and helpers have to be defined above the scenes that call them.
 */
import { lineIcons } from '@/design/icons/line-icons';
import { circle, type DrawnShape } from '@/design/pictures/drawings/drawing';
import { toolIcons } from '../../tool-icons';

/**
 * Width and height of the coordinate space. Every number below is measured in it, so changing it
 * means redrawing the shapes.
 */
export const SCENE_BOX = [380, 180] as const;

/** A phone in front of a town, with a badge beside it. */
export interface Scene {
  /** Sky, houses, and the colour of what matters. */
  colors: readonly [string, string, string];
  /** What the phone shows, between x 146 and 234, from y 36 down. */
  screen: readonly DrawnShape[];
  /**
   * Icon paths on a 24-unit grid, drawn as white outlines on a disc of the strong colour.
   */
  badge: readonly string[];
}

const blue = ['#E4EEFF', '#C9DCFB', '#1F63D6'] as const;
const green = ['#E2F6EA', '#C2E8D1', '#14804A'] as const;
const red = ['#FFEAE6', '#FBD0C8', '#DD3333'] as const;
const amber = ['#FFF3DC', '#F9E0AE', '#C2500A'] as const;
const violet = ['#EEE9FF', '#D9CFFA', '#6A45E0'] as const;
const GREY = '#DDE2EA';

/**
 * Leaves fill unset, which SafetyPicture reads as none.
 */
const line = (d: string, stroke: string, strokeWidth = 5): DrawnShape => ({ d, stroke, strokeWidth });
const disc = (x: number, y: number, r: number, fill: string, opacity = 1): DrawnShape => ({
  d: circle(x, y, r),
  fill,
  opacity,
});
/**
 * The largest disc comes first so that the smaller ones stay visible. Opacity adds up where they
 * overlap: the outer ring shows 0.1, the middle one 1 - 0.9 × 0.82, about 0.26, and the core is
 * solid.
 */
const halo = (color: string) => [
  disc(190, 88, 39, color, 0.1),
  disc(190, 88, 32, color, 0.18),
  disc(190, 88, 25, color),
];
/**
 * Two grey bars standing for text, both centred on x 190, the middle of the phone.
 */
const caption = line('M164 142h52M174 155h32', GREY);

/**
 * Every offset is multiplied by size, so the figure scales around (x, y). At (190, 68) with size
 * 1.6 the disc has radius 17.6 and the shoulders run from x 180.4 to 199.6 at y 78.4.
 */
const person = (x: number, y: number, color: string, size = 1) => [
  disc(x, y, 11 * size, color),
  disc(x, y - 3 * size, 3.4 * size, 'white'),
  { d: `M${x - 6 * size} ${y + 6.5 * size}a${6 * size} ${5 * size} 0 0 1 ${12 * size} 0z`, fill: 'white' },
];

/**
 * The route follows the grey streets: up x 168 from y 152 to 112, across to x 212, then up to 72.
 * The ringed marker at (168, 140) sits on its first stretch. Move a street and the route and
 * markers have to move with it.
 */
const map = (color: string) => [
  line('M150 72h80M150 112h80M150 152h80M168 44v136M212 44v136', '#EDF0F5', 7),
  line('M168 152v-40h44V72', color),
  disc(212, 72, 6, '#20252E'),
  disc(212, 72, 2.4, 'white'),
  disc(168, 140, 14, color, 0.2),
  disc(168, 140, 7.5, 'white'),
  disc(168, 140, 5, color),
];

/**
 * Each digit box is a 6-long line, 17 wide, whose round caps make a pill from y 99.5 to 122.5,
 * centred on the dot at 111.
 */
const code: Scene = {
  colors: blue,
  badge: lineIcons.lock,
  screen: [
    ...person(190, 68, blue[2], 1.6),
    ...[160, 180, 200, 220].flatMap(x => [line(`M${x} 108v6`, blue[0], 17), disc(x, 111, 3.5, blue[2])]),
    caption,
  ],
};
/**
 * One row per palette, 36 units apart, so the people sit at y 62, 98 and 134.
 */
const contacts: Scene = {
  colors: amber,
  badge: lineIcons.heart,
  screen: [blue, amber, green].flatMap(([, , color], row) => [
    ...person(164, 62 + row * 36, color),
    line(`M184 ${57 + row * 36}h38M184 ${68 + row * 36}h22`, GREY),
  ]),
};
/**
 * Both S shapes and the O between them are strokes centred on the halo at (190, 88). The red arcs
 * lie left of the phone, whose edge is at x 140.
 */
const sos: Scene = {
  colors: red,
  badge: lineIcons.bell,
  screen: [
    ...halo(red[2]),
    ...[173, 199].map(x =>
      line(`M${x + 8} 83.5c-2-3-8-2-8 1.2 0 4.3 8 2.3 8 6.6 0 3.2-6 4.2-8 1.2`, 'white', 2.4),
    ),
    line('M190 81.8a5 6.2 0 100 12.4 5 6.2 0 100-12.4z', 'white', 2.4),
    line('M126 70q-7 18 0 36M114 62q-11 26 0 52', red[2], 3),
    caption,
  ],
};
/**
 * The person's own disc has radius 24.2 and the colour of the halo's core, radius 25, so it blends
 * in and only the white figure shows.
 */
const call: Scene = {
  colors: green,
  badge: lineIcons.phone,
  screen: [...halo(green[2]), ...person(190, 88, green[2], 2.2), caption],
};
const arrived: Scene = {
  colors: green,
  badge: lineIcons.home,
  screen: [...halo(green[2]), line('M179 88l8 8 15-16', 'white'), caption],
};
const team: Scene = {
  colors: violet,
  badge: toolIcons.headphones,
  screen: [...halo(violet[2]), line('M190 76v14M190 100v.1', 'white'), caption],
};
const tracking: Scene = { colors: blue, badge: lineIcons.pin, screen: map(blue[2]) };
/**
 * Listed under two names below, as sos is; editing it changes both pictures.
 */
const checkIn: Scene = { colors: violet, badge: toolIcons.shieldCheck, screen: map(violet[2]) };

/** The safety pictures that the app draws itself, by the names that editions use for them. */
export const scenes: Readonly<Record<string, Scene>> = {
  zv_ic_ride_authentication: code,
  zv_ic_everything_okay: checkIn,
  zv_ic_safe_journey: arrived,
  zv_ic_notify_safety_team: team,
  zv_ic_sos: sos,
  zv_ic_default_contact: call,
  zv_ic_trusted_contact_actions: contacts,
  vr_ic_safety_check_ins: checkIn,
  vr_ic_live_sharing_actions: tracking,
  vr_ic_emergency_actions: sos,
};
