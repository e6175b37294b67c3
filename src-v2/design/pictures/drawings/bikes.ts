/*
 * Builds motorcycles seen from the side as lists of shapes, which are painted in their order. One
 * function holds the whole geometry, and the variants add only two colours and, for one of them,
 * extra shapes. Moving a point in a path therefore moves it on every bike.
 */
import { type Drawing, type DrawnShape, groundShadow, VEHICLE_BOX, wheel } from './drawing';

interface Paint {
  /**
   * Fills the tail and the tank. The seat, engine and lamps have fixed colours.
   */
  body: string;
  /**
   * Edges the tail and tank, and fills the tank's lower side and strokes the front mudguard.
   */
  shade: string;
}

/** A motorcycle with room for one passenger. */
function bike({ body, shade }: Paint, extras: readonly DrawnShape[] = []): Drawing {
  // The order of the shapes is their depth, as a later one covers an earlier one. The fork starts
  // at x 176 and the swing arm at x 66, the same numbers that place the wheels, so move them
  // together. The extras come before the tail and seat: the parcel box reaches down to y 56, where
  // the seat's upper edge runs, and the seat has to hide its foot.
  return {
    box: VEHICLE_BOX,
    shapes: [
      groundShadow(34, 208),
      ...wheel(66, 24),
      ...wheel(176, 24),
      // Fork, swing arm and exhaust
      { d: 'M176 102L154 46', stroke: '#8B98AA', strokeWidth: 6 },
      { d: 'M66 102L112 98', stroke: '#5B6777', strokeWidth: 6 },
      { d: 'M60 108L124 108', stroke: '#B2B9C7', strokeWidth: 7 },
      { d: 'M60 108L84 108', stroke: '#8B98AA', strokeWidth: 7 },
      // Engine
      {
        d: 'M98 78L140 78C146 80 148 86 146 92L140 106C138 110 134 111 130 111L108 111C102 111 98 107 97 101z',
        fill: '#39424F',
      },
      { d: 'M106 86h32M105 92h32M106 98h30', stroke: '#7B8997', strokeWidth: 2 },
      // Mudguards
      { d: 'M150 84C158 72 176 68 192 76', stroke: shade, strokeWidth: 5 },
      { d: 'M38 84C44 74 58 70 74 74', stroke: '#20252E', strokeWidth: 5 },
      ...extras,
      // Tail, seat and tank
      {
        d: 'M36 62C48 58 66 60 84 64L106 70L102 84C84 86 64 80 36 66z',
        fill: body,
        stroke: shade,
        strokeWidth: 1.2,
      },
      {
        d: 'M42 56C56 50 72 54 84 56C94 58 102 58 110 60L106 70C84 70 62 64 40 61C38 60 39 57 42 56z',
        fill: '#20252E',
      },
      {
        d: 'M104 68C104 54 112 44 126 42C140 40 152 44 158 54C160 60 156 68 150 74C142 82 118 84 106 80C103 78 103 73 104 68z',
        fill: body,
        stroke: shade,
        strokeWidth: 1.2,
      },
      { d: 'M108 74C122 78 142 74 156 62C154 68 148 76 142 79C130 83 114 83 106 80z', fill: shade },
      { d: 'M116 52C122 47 132 46 142 48', stroke: '#FFFFFF', strokeWidth: 2.4, opacity: 0.7 },
      // Lamps, handlebar and mirror
      { d: 'M158 44C168 42 176 48 176 56C176 62 170 64 162 62z', fill: '#39424F' },
      { d: 'M168 46C174 47 178 52 177 57C176 61 172 62 169 61z', fill: '#FFF3C4' },
      { d: 'M34 62l6-1v6z', fill: '#E5484D' },
      { d: 'M156 46L148 34L136 32', stroke: '#20252E', strokeWidth: 4.4 },
      { d: 'M150 36L156 22', stroke: '#20252E', strokeWidth: 2 },
      { d: 'M150 20q8-4 12 0q0 6-6 6q-5 0-6-6z', fill: '#5B6777' },
    ],
  };
}

/** A parcel box behind the rider's seat. */
const parcelBox: DrawnShape[] = [
  {
    d: 'M34 14h48a4 4 0 014 4v34a4 4 0 01-4 4H34a4 4 0 01-4-4V18a4 4 0 014-4z',
    fill: '#FFD506',
    stroke: '#E0AC00',
    strokeWidth: 1.2,
  },
  { d: 'M30 24h56', stroke: '#E0AC00', strokeWidth: 1.6 },
  { d: 'M51 33h14v10H51z', fill: '#14171F', opacity: 0.8 },
];

/**
 * The parcel box carries its own colours, so it stays yellow on the blue bike.
 */
export const drawnBikes = {
  bike: bike({ body: '#FFD506', shade: '#E0AC00' }),
  bikePlus: bike({ body: '#EA4848', shade: '#B92F2F' }),
  deliveryBike: bike({ body: '#2E6EC1', shade: '#1C4C8C' }, parcelBox),
};
