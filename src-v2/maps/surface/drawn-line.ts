import type { LatLngV2 } from '@/app/session/places';
import type { MapPolyline } from '../scene/map-records';

export interface ColoredRun {
  color: string;
  coordinates: LatLngV2[];
}

/** A line as it is drawn: its chosen vertices, in runs of one colour that meet end to end. */
export function coloredRuns({
  coordinates,
  renderIndices,
  strokeColors,
  strokeColor,
}: MapPolyline): ColoredRun[] {
  const runs: ColoredRun[] = [];
  for (const index of renderIndices) {
    const point = coordinates[index];
    if (!point) continue;
    const color = strokeColors[index] ?? strokeColor;
    const run = runs.at(-1);
    run?.coordinates.push(point);
    if (run?.color !== color) runs.push({ color, coordinates: [point] });
  }
  return runs.filter(run => run.coordinates.length > 1);
}
