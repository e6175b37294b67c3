/** "240m" or "1.1km"; nothing for what is no distance. */
export function formatStopDistance(distance: number | undefined) {
  if (distance === undefined || !(distance >= 0)) return undefined;
  const metres = Math.round(distance);
  return metres < 1000 ? `${metres}m` : `${Math.round(metres / 100) / 10}km`;
}
