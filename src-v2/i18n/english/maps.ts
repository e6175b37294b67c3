/**
 * Texts for the map, among them how far away something is.
 */
export const mapTexts = {
  DistanceAway: '{0} {1} away',
  Recenter: 'Recenter',
  CompletingDropOffNearby: 'Completing drop-off nearby',
} as const;
