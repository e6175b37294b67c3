/*
 * Builds a family portrait from one parametric bust, used three times, with hand-placed hair and
 * clothing details between the calls. The order of the list carries the picture: long hair goes
 * before its person, a fringe after, and the child comes last to stand in front of both parents.
 */
import { circle, type Drawing, type DrawnShape, ellipse } from './drawing';

const INK = '#2B2A2E';

/**
 * Hair is not part of it, since its paths are written in absolute coordinates; moving a person
 * means moving those paths too.
 */
interface Person {
  /**
   * The axis of the figure. The shoulders reach 34 times the scale to either side, so x 84 at
   * scale 1 spans 50 to 118.
   */
  x: number;
  /** The middle of the face. */
  y: number;
  /** 1 for grown-ups. */
  scale: number;
  skin: string;
  clothes: string;
}

/** Shoulders and a friendly face; hair is drawn behind and over it. */
function person({ x, y, scale: s, skin, clothes }: Person): DrawnShape[] {
  // Offsets are multiplied by the scale, but the clothes run down to a fixed 160, the height of
  // the family's box, so each bust ends at the frame. The neck follows the clothes, and its
  // rounded end forms the neckline.
  return [
    {
      d: `M${x - 34 * s} 160V${y + 52 * s}q0 ${-22 * s} ${22 * s} ${-24 * s}h${24 * s}q${22 * s} ${2 * s} ${22 * s} ${24 * s}V160z`,
      fill: clothes,
    },
    { d: `M${x - 8 * s} ${y + 14 * s}h${16 * s}v${16 * s}a${8 * s} ${8 * s} 0 01${-16 * s} 0z`, fill: skin },
    { d: ellipse(x, y, 18 * s, 21 * s), fill: skin },
    { d: circle(x - 7 * s, y, 2 * s), fill: INK },
    { d: circle(x + 7 * s, y, 2 * s), fill: INK },
    { d: `M${x - 6 * s} ${y + 9 * s}q${6 * s} ${6 * s} ${12 * s} 0`, stroke: INK, strokeWidth: 2 * s },
  ];
}

/** Two parents with their child. */
export const drawnFamily: Drawing = {
  box: [240, 160],
  shapes: [
    { d: 'M58 66C54 36 74 26 92 30C110 34 112 50 110 104H60z', fill: '#33241E' },
    ...person({ x: 84, y: 62, scale: 1, skin: '#C98B5F', clothes: '#D6456B' }),
    {
      d: 'M65 58C66 42 76 38 84 40C96 40 102 46 103 58C96 54 88 50 84 42C80 50 72 54 65 58z',
      fill: '#33241E',
    },
    { d: circle(84, 52, 2), fill: '#D6456B' },
    { d: 'M58 102q26 26 60 34v10q-42-8-62-34z', fill: '#F2B62B' },
    ...person({ x: 158, y: 54, scale: 1.06, skin: '#B97A4E', clothes: '#B98A3A' }),
    {
      d: 'M138 52C134 30 148 24 158 26C172 22 184 32 178 52C176 44 172 40 166 40H148C142 42 140 46 138 52z',
      fill: '#211917',
    },
    { d: 'M149 61q9-5 18 0', stroke: '#211917', strokeWidth: 3.5 },
    { d: 'M146 84l12 12 12-12', stroke: '#8C6524', strokeWidth: 3 },
    ...person({ x: 122, y: 104, scale: 0.74, skin: '#C98B5F', clothes: '#2F8FD8' }),
    {
      d: 'M108 102C106 86 116 84 122 85C130 84 138 88 136 102C132 96 128 94 122 94C116 94 112 96 108 102z',
      fill: '#211917',
    },
  ],
};
