/*
 * Builds the icon from a ring, four ticks and a filled dot in one colour, on a 24 by 24 grid that
 * is drawn at the wanted size.
 */
import { PictureView } from '../markers/PictureView';
import { circle } from '../markers/picture';
import { MIDDLE } from '../scene/map-records';

/** Cross-hairs: back to where one is. */
export function TargetIcon({ color, size = 24 }: { color: string; size?: number }) {
  const stroke = { stroke: color, strokeWidth: 2 };
  // The ticks end on the ring's line: the top one runs from y 2 to 5.5, which is 12 less the
  // radius of 6.5.
  const shapes = [
    { d: circle(12, 12, 6.5), ...stroke },
    { d: 'M12 2v3.5M12 18.5v3.5M2 12h3.5M18.5 12h3.5', ...stroke },
    { d: circle(12, 12, 2.2), fill: color },
  ];
  return <PictureView picture={{ width: size, height: size, box: [24, 24], anchor: MIDDLE, shapes }} />;
}
