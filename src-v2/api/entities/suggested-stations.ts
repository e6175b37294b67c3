import type { Value } from '../codec/decoder';
import { record } from '../codec/record';
import { int, text, texts } from '../codec/scalars';

/** Stations to suggest as a destination: those that lie towards one station, with the group's place in two orders. */
export const decodeSuggestedStations = record({
  index: int,
  stationsList: texts,
  toggableIndex: int,
  towardsStation: text,
});
export type SuggestedStations = Value<typeof decodeSuggestedStations>;
