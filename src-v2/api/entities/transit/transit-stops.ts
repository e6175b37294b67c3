/*
 * Decodes a station or stop for the route, quote and booking modules, so a change here reaches all
 * of them.
 */
import type { Value } from '../../codec/decoder';
import { answerList } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { int, number, text, texts } from '../../codec/scalars';

/** A station or stop. */
export const decodeFRFSStationAPI = record({
  address: optional(text),
  code: text,
  hindiName: optional(text),
  lat: optional(number),
  lon: optional(number),
  name: optional(text),
  parentStopCode: optional(text),
  timeTakenToTravelUpcomingStop: optional(int),
  regionalName: optional(text),
  routeCodes: optional(texts),
});
/**
 * `code` is the one required field. Even the name and position may be missing, so fall back before
 * showing either.
 */
export type FRFSStationAPI = Value<typeof decodeFRFSStationAPI>;
export const decodeFRFSStationAPIArray = answerList('fRFSStationAPI', decodeFRFSStationAPI);
