/*
 * Draws three-wheelers in two builds: a hooded auto whose geometry is shared by four liveries, and
 * a battery rickshaw with a flat roof and its own paths. Both work from the back to the front,
 * starting with the shadow and ending with the wheels, and take ground, wheels and leaf from the
 * common drawing helpers. Glass colours come from the cars, so the vehicles match when they stand
 * side by side.
 */
import { GLASS, REFLECTION } from './cars';
import { type Drawing, type DrawnShape, groundShadow, leaf, VEHICLE_BOX, wheel } from './drawing';

interface Livery {
  hood: string;
  /**
   * Outlines the hood and also fills its lower side panel and draws its creases, so it has to
   * stand out against the hood colour.
   */
  hoodShade: string;
  tub: string;
  /**
   * Used for the tub's outline, the floor's edge and the rim of the lamp.
   */
  tubShade: string;
}

/**
 * The auto's rear seat and both benches of the battery rickshaw.
 */
const SEAT = '#4A3A36';
/**
 * The driver's seat in the auto, darker than the passengers' seat behind it.
 */
const SEAT_SHADE = '#2F2523';

/** A three-wheeler with a soft hood, open at the side. */
function autoRickshaw(
  { hood, hoodShade, tub, tubShade }: Livery,
  extras: readonly DrawnShape[] = [],
): Drawing {
  // The tub has cut-outs over dark arches, and the wheels are centred at x 74 and 178 to sit in
  // them; moving a wheel means changing both paths. With radius 15.5 a wheel's centre is at 126 -
  // 15.5 = 110.5, so it touches the ground at 126. Extras come after the body and before the
  // wheels: they show on the tub, yet a wheel would cover them where they meet.
  return {
    box: VEHICLE_BOX,
    shapes: [
      groundShadow(40, 204),
      // What is seen through the open side
      { d: 'M76 34L160 32L182 74L182 104L84 104z', fill: '#39424F' },
      {
        d: 'M78 74C78 56 82 48 90 46C97 45 99 50 99 58L100 76L126 76C131 76 133 79 133 83L133 104L78 104z',
        fill: SEAT,
      },
      { d: 'M99 76L126 76C131 76 133 79 133 83L98 84z', fill: '#6B5550' },
      {
        d: 'M140 104L140 84C140 80 142 78 146 78L160 78C164 78 165 82 163 85L158 88L158 104z',
        fill: SEAT_SHADE,
      },
      { d: 'M168 78L158 66M154 68L163 62', stroke: '#14171F', strokeWidth: 3 },
      { d: 'M52 110C52 86 98 86 98 110zM158 110C158 90 190 88 194 108z', fill: '#171B23' },
      // The tub, its floor and the front
      {
        d: 'M44 76L92 76C94 88 98 96 106 99L168 99C174 99 176 95 176 88L172 62L182 62C192 72 200 84 203 96C204 101 202 104 197 104L190 104C186 96 176 94 168 98C163 100 160 104 159 110L96 110C95 98 86 91 75 91C63 91 54 99 53 110L48 110C43 96 42 86 44 76z',
        fill: tub,
        stroke: tubShade,
        strokeWidth: 1.2,
      },
      { d: 'M97 104L160 104C159.400 106 159 108 159 110L96 110C96 108 97 106 97 104z', fill: tubShade },
      { d: 'M49 84L84 84', stroke: '#FFFFFF', strokeWidth: 1.6, opacity: 0.5 },
      // Hood and roof
      {
        d: 'M44 76C42 60 44 42 52 32C57 25 66 22 78 21C104 18 136 18 156 21C163 22 167 25 169 30L160 33C140 30 112 30 94 32C88 33 86 36 87 42L92 76z',
        fill: hood,
        stroke: hoodShade,
        strokeWidth: 1.2,
      },
      { d: 'M44 76C43.600 72 43.600 68 44 64L90 64L92 76z', fill: hoodShade },
      { d: 'M66 23C60 36 58 50 59 64M80 21.500C75 34 74 50 75 64', stroke: hoodShade, strokeWidth: 1.6 },
      { d: 'M88 26C112 23 138 23 158 26', stroke: '#FFFFFF', strokeWidth: 2, opacity: 0.55 },
      { d: 'M54 44h14a3 3 0 013 3v8a3 3 0 01-3 3h-15a1 1 0 01-1-1q0-7 2-13z', fill: GLASS },
      // Windscreen, lamp and mudguard
      { d: 'M162 32L169 30L184 64L176 66z', fill: GLASS },
      { d: 'M166 38L170 36L178 54L174 56z', fill: REFLECTION, opacity: 0.8 },
      { d: 'M160 33L173 67', stroke: '#14171F', strokeWidth: 2.4 },
      {
        d: 'M192 78C197 77 201 80 201 84C201 88 198 90 195 89z',
        fill: '#FFF3C4',
        stroke: tubShade,
        strokeWidth: 1,
      },
      { d: 'M44 80h5v8h-4.400z', fill: '#E5484D' },
      ...extras,
      ...wheel(74, 15.5),
      ...wheel(178, 15.5),
    ],
  };
}

/**
 * The base of two autos, so a change here recolours the hood of both.
 */
const greenAndYellow = { hood: '#FFD506', hoodShade: '#E0AC00', tub: '#1F8A4C', tubShade: '#146437' };

/** A light battery rickshaw: a flat roof on posts and two benches. */
const eRickshaw: Drawing = {
  box: VEHICLE_BOX,
  shapes: [
    groundShadow(34, 206),
    { d: 'M52 32L60 100M104 32L104 100M150 32L160 84', stroke: '#5B6777', strokeWidth: 3.4 },
    { d: 'M58 78L66 54C67 50 73 50 74 54L76 76L96 76C100 76 101 79 101 82L101 100L60 100z', fill: SEAT },
    { d: 'M112 100L112 82C112 79 114 76 118 76L134 76L137 56C138 52 144 52 144 56L146 100z', fill: SEAT },
    { d: 'M178 78L166 64M161 66L171 59', stroke: '#14171F', strokeWidth: 3 },
    { d: 'M48 110C48 86 94 86 94 110zM158 110C158 90 190 88 194 108z', fill: '#171B23' },
    {
      d: 'M42 84L100 84L100 98L112 98L112 88L150 88L156 98L168 98C172 98 173 94 172 88L169 64L180 64C190 72 199 84 203 96C204 101 202 104 197 104L190 104C186 96 176 94 168 98C163 100 160 104 159 110L92 110C91 98 82 91 71 91C60 91 51 99 50 110L46 110C41 102 40 92 42 84z',
      fill: '#1D74F6',
      stroke: '#0F4FB0',
      strokeWidth: 1.2,
    },
    { d: 'M93 104L160 104C159.400 106 159 108 159 110L92 110C92 108 93 106 93 104z', fill: '#0F4FB0' },
    {
      d: 'M42 34C42 26 48 22 58 21C90 17 130 17 156 21C166 23 171 27 173 34z',
      fill: '#2E86FF',
      stroke: '#0F4FB0',
      strokeWidth: 1.2,
    },
    { d: 'M54 26C90 21 128 21 158 26', stroke: '#FFFFFF', strokeWidth: 2, opacity: 0.55 },
    { d: 'M160 34L170 34L183 66L175 66z', fill: GLASS },
    { d: 'M165 40L169 39L177 58L173 58z', fill: REFLECTION, opacity: 0.8 },
    { d: 'M192 78C197 77 201 80 201 84C201 88 198 90 195 89z', fill: '#FFF3C4' },
    { d: 'M42 87h6v7h-6z', fill: '#E5484D' },
    ...leaf(122, 103),
    ...wheel(71, 15.5),
    ...wheel(178, 15.5),
  ],
};

/**
 * The keys are the picture names under which the drawings table takes these over. In priorityAuto
 * the tub colours must follow the spread, or the green ones would replace them. The electric auto
 * differs by paint and by a leaf that starts at (122, 105) and rises to (136, 93).
 */
export const drawnRickshaws = {
  auto: autoRickshaw(greenAndYellow),
  priorityAuto: autoRickshaw({ ...greenAndYellow, tub: '#2C323E', tubShade: '#171B23' }),
  electricAuto: autoRickshaw(
    { hood: '#F4F6FA', hoodShade: '#C6CFDB', tub: '#14A255', tubShade: '#0E7A3F' },
    leaf(122, 105),
  ),
  pinkAuto: autoRickshaw({ hood: '#F9A8D0', hoodShade: '#E577B0', tub: '#D6338A', tubShade: '#A8226A' }),
  eRickshaw,
};
