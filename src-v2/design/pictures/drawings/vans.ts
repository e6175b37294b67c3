/*
 * Draws one high van and turns it into an ambulance or a delivery van by paint and added shapes.
 * The extras go on after the body, windows and lamps but before the wheel arches and wheels. The
 * wheel positions 54 and 188 appear both in the arches and in the wheel calls and must stay equal.
 */
import { GLASS, REFLECTION } from './cars';
import { type Drawing, type DrawnShape, groundShadow, VEHICLE_BOX, wheel } from './drawing';

interface VanPaint {
  body: string;
  /**
   * The band along the bottom of the body, from y 97 to 110.
   */
  shade: string;
  /**
   * Body outline, door seams and the rim of the headlamp.
   */
  line: string;
}

/** A high van; what makes it an ambulance or a delivery van comes on top. */
const van = ({ body, shade, line }: VanPaint, extras: readonly DrawnShape[]): Drawing => ({
  box: VEHICLE_BOX,
  shapes: [
    groundShadow(8, 234),
    {
      d: 'M12 100L12 36C12 29 16 25 23 24L150 24C164 24 172 28 179 38L195 62C212 65 226 70 229 80C231 88 232 96 230 103C229 108 226 110 221 110L20 110C14 110 12 107 12 100z',
      fill: body,
      stroke: line,
      strokeWidth: 1.2,
    },
    { d: 'M12 97L231 97C231 105 229 110 221 110L20 110C14 110 12 107 12 97z', fill: shade },
    { d: 'M144 34L160 34C166 34 170 37 173 42L187 64L144 64z', fill: GLASS },
    { d: 'M156 64L166 37L171 40L163 64z', fill: REFLECTION, opacity: 0.6 },
    { d: 'M136 30L136 104M192 64C194 78 190 92 182 104M144 72h9', stroke: line, strokeWidth: 1.4 },
    {
      d: 'M215 76C222 77 227 80 229 86L217 87C213 84 212 79 215 76z',
      fill: '#FFF3C4',
      stroke: line,
      strokeWidth: 1,
    },
    { d: 'M12 62h6v20h-6z', fill: '#E5484D' },
    ...extras,
    ...[54, 188].map(x => ({
      d: `M${x - 23} 110C${x - 23} 78 ${x + 23} 78 ${x + 23} 110z`,
      fill: '#171B23',
    })),
    ...wheel(54, 18),
    ...wheel(188, 18),
  ],
});

const whitePaint = { body: '#F4F6FA', shade: '#C6CFDB', line: '#A5B0BF' };
/**
 * Traces the outline clockwise from the upper bar's left corner, with r as the reach and arm as
 * half a bar's width. For (98, 52) and r 15 the arm is 5.1, so the bars are 10.2 wide and the
 * cross spans x 83 to 113 and y 37 to 67, which keeps it above the red stripe at 74.
 */
const cross = (x: number, y: number, r: number) => {
  const arm = r * 0.34;
  return `M${x - arm} ${y - r}h${2 * arm}v${r - arm}h${r - arm}v${2 * arm}h${arm - r}v${r - arm}h${-2 * arm}v${arm - r}h${arm - r}v${-2 * arm}h${r - arm}z`;
};

/**
 * The roof light is drawn in red over its full width, then blue covers the right half from x 111.
 * It ends at y 25, one unit below the roof line, so that no gap shows.
 */
const ambulance = van(whitePaint, [
  { d: 'M18 74L213 74L217 84L18 84z', fill: '#EA4848' },
  { d: 'M96 17h30a3 3 0 013 3v5H93v-5a3 3 0 013-3z', fill: '#E5484D' },
  { d: 'M111 17h15a3 3 0 013 3v5h-18z', fill: '#2E86FF' },
  { d: 'M26 36h32a3 3 0 013 3v18a3 3 0 01-3 3H26a3 3 0 01-3-3V39a3 3 0 013-3z', fill: GLASS },
  { d: cross(98, 52, 15), fill: '#EA4848' },
]);

const deliveryVan = van({ body: '#FFD506', shade: '#E0AC00', line: '#B98B00' }, [
  { d: 'M24 34h104v50H24z', stroke: '#E0AC00', strokeWidth: 1.6 },
  { d: 'M60 46l16-7 16 7v20l-16 8-16-8zM60 46l16 7 16-7M76 53v21', stroke: '#14171F', strokeWidth: 2.6 },
]);

export const drawnVans = { ambulance, deliveryVan };
