/** The tile's clock: points lie on a rounded square, as the tile does. */
export const CLOCK_SIZE = 128;
const CENTRE = CLOCK_SIZE / 2;
const ROUNDNESS = 4;
const ARC_RADIUS = 44;
const NUMBER_RADIUS = 44;
/** The marked arc shows the hours that a usual rental covers. */
const SWEEP_DEGREES = 90;
const ARC_STEPS = 16;

function pointAt(degrees: number, radius: number) {
  const angle = (degrees * Math.PI) / 180;
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  const r = (Math.abs(sin / radius) ** ROUNDNESS + Math.abs(cos / radius) ** ROUNDNESS) ** (-1 / 4);
  return { x: CENTRE + r * sin, y: CENTRE - r * cos };
}

const hourAngle = (time: Date) => (time.getHours() % 12) * 30;
export const hourHandAngle = (time: Date) => hourAngle(time) + time.getMinutes() * 0.5;
/** The minute hand's drawing points right. */
export const minuteHandAngle = (time: Date) => time.getMinutes() * 6 - 90;

/** The arc begins at the full hour: the minutes move the hands alone. */
export const arcPath = (time: Date) =>
  Array.from({ length: ARC_STEPS + 1 }, (_, i) => {
    const { x, y } = pointAt(hourAngle(time) + (SWEEP_DEGREES * i) / ARC_STEPS, ARC_RADIUS);
    return `${i === 0 ? 'M' : 'L'}${x.toFixed(2)} ${y.toFixed(2)}`;
  }).join('');

export const hourNumbers = (time: Date) =>
  Array.from({ length: 12 }, (_, index) => {
    const hour = index + 1;
    const ahead = ((((hour % 12) * 30 - hourAngle(time)) % 360) + 360) % 360;
    return { hour, ...pointAt((hour % 12) * 30, NUMBER_RADIUS), isMarked: ahead <= SWEEP_DEGREES };
  });
