/*
 * Draws a bus and the first coach of a train, each by a function that lays one set of four colours
 * over fixed geometry. Rows of equal windows come from lists of x positions put into one path. The
 * glass colours are shared with the cars, so a change there shows here too.
 */
import { GLASS, REFLECTION } from './cars';
import { type Drawing, groundShadow, VEHICLE_BOX, wheel } from './drawing';

interface CoachPaint {
  body: string;
  shade: string;
  /**
   * Only the thin edge around the body.
   */
  line: string;
  /**
   * A band along the body. It is painted before the door, whose glass hides it there: on the bus
   * the band runs from y 78 to 87 and the door from 34 to 104.
   */
  stripe: string;
}

/**
 * Where each pane's straight upper edge starts. The rounded corners add 3 on either side of its
 * 22, so 16 gives a pane from x 13 to 41, and the next, at 46, starts at 43. The step from 106 to
 * 168 leaves room for the door at 136 to 160.
 */
const BUS_WINDOWS = [16, 46, 76, 106, 168];

/** A city bus with its door near the front. */
const bus = ({ body, shade, line, stripe }: CoachPaint): Drawing => ({
  box: VEHICLE_BOX,
  shapes: [
    groundShadow(4, 236),
    {
      d: 'M6 104L6 30C6 22 10 18 18 18L214 18C224 18 230 23 232 32L235 72L235 104C235 109 233 111 228 111L13 111C8 111 6 109 6 104z',
      fill: body,
      stroke: line,
      strokeWidth: 1.2,
    },
    { d: 'M6 78h229v9H6z', fill: stripe },
    { d: 'M6 100h229v4q0 7-7 7H13q-7 0-7-7z', fill: shade },
    { d: 'M10 28C11 24 14 23 18 23L214 23', stroke: '#FFFFFF', strokeWidth: 2, opacity: 0.55 },
    ...BUS_WINDOWS.map(x => ({
      d: `M${x} 34h22a3 3 0 013 3v28a3 3 0 01-3 3h-22a3 3 0 01-3-3V37a3 3 0 013-3z`,
      fill: GLASS,
    })),
    { d: 'M136 34h24v70h-24z', fill: GLASS },
    { d: 'M148 34v70', stroke: body, strokeWidth: 2 },
    { d: 'M202 34L225 34C228 34 229 36 229.400 39L232 68L202 68z', fill: GLASS },
    {
      d: 'M24 68l10-34h7l-10 34zM114 68l10-34h6l-9 34zM212 68l8-34h5l-6 34z',
      fill: REFLECTION,
      opacity: 0.6,
    },
    { d: 'M227 90h8v8h-8a4 4 0 010-8z', fill: '#FFF3C4' },
    { d: 'M6 90h5v9H6z', fill: '#E5484D' },
    ...[48, 194].map(x => ({
      d: `M${x - 21} 111C${x - 21} 82 ${x + 21} 82 ${x + 21} 111z`,
      fill: '#171B23',
    })),
    ...wheel(48, 16.5),
    ...wheel(194, 16.5),
  ],
});

/**
 * Here the corners add 4 on either side of 20, so 50 gives a pane from x 46 to 74. The door fills
 * 78 to 102, and the pane at 112 starts at 108, clear of it.
 */
const TRAIN_WINDOWS = [18, 50, 112, 144];

/** The first coach of a train on its rail. */
const train = ({ body, shade, line, stripe }: CoachPaint): Drawing => ({
  box: VEHICLE_BOX,
  shapes: [
    { d: 'M0 124h240', stroke: '#8B98AA', strokeWidth: 3 },
    { d: 'M14 112h44v8H14zM150 112h44v8h-44z', fill: '#39424F' },
    ...[24, 48, 160, 184].flatMap(x => wheel(x, 8)),
    {
      d: 'M0 24L176 24C200 24 214 40 224 62C231 78 234 92 232 104C231 110 228 113 222 113L0 113z',
      fill: body,
      stroke: line,
      strokeWidth: 1.2,
    },
    { d: 'M0 80L229 80C230 83 231 86 231.400 89L0 89z', fill: stripe },
    { d: 'M0 103h232q-1 10-10 10H0z', fill: shade },
    { d: 'M0 30h174', stroke: '#FFFFFF', strokeWidth: 2, opacity: 0.6 },
    ...TRAIN_WINDOWS.map(x => ({
      d: `M${x} 40h20a4 4 0 014 4v22a4 4 0 01-4 4h-20a4 4 0 01-4-4V44a4 4 0 014-4z`,
      fill: GLASS,
    })),
    { d: 'M78 38h24v65H78z', fill: GLASS },
    { d: 'M90 38v65', stroke: body, strokeWidth: 2 },
    { d: 'M178 38L184 38C198 40 208 52 216 70L178 70z', fill: GLASS },
    { d: 'M24 70l9-30h6l-9 30zM188 70l6-29 5 4-5 25z', fill: REFLECTION, opacity: 0.6 },
    { d: 'M222 92q8 0 10 2v6h-10a4 4 0 010-8z', fill: '#FFF3C4' },
  ],
});

/**
 * Vehicles of one kind share every outline, so colours alone tell them apart. The door's middle
 * line takes the body colour and has to stand out against the glass.
 */
export const drawnTransit = {
  bus: bus({ body: '#EA4848', shade: '#B92F2F', line: '#A32626', stripe: '#FFFFFF' }),
  premiumBus: bus({ body: '#2C323E', shade: '#171B23', line: '#0E1117', stripe: '#FFD506' }),
  pinkBus: bus({ body: '#F08ABF', shade: '#D6338A', line: '#C42A7B', stripe: '#FFFFFF' }),
  metro: train({ body: '#E4E9F0', shade: '#A9B4C3', line: '#8B98AA', stripe: '#7D4BFF' }),
  suburbanTrain: train({ body: '#F4F6FA', shade: '#C6CFDB', line: '#A5B0BF', stripe: '#2E6EC1' }),
};
