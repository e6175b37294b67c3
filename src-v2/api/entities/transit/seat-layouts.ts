/*
 * Decodes the seat plan of a vehicle and the state of its seats. The layout gives the size of the
 * grid, each seat its own row and column, and the answer pairs every seat with a status.
 */
import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { boolean, int, text } from '../../codec/scalars';
import { apiEnums } from '../../enums/api-enums';

/**
 * `seatLayoutId` names the layout whose grid `rowNo` and `colNo` refer to.
 */
export const decodeSeat = record({
  colNo: int,
  createdAt: text,
  id: text,
  isBookable: boolean,
  isLadiesOnly: optional(boolean),
  merchantId: text,
  merchantOperatingCityId: text,
  rowNo: int,
  seatLabel: text,
  seatLayoutId: text,
  seatType: optional(apiEnums.SeatType.decodeSeatType),
  updatedAt: text,
});
export type Seat = Value<typeof decodeSeat>;

/**
 * `rows` and `columns` are not compared with the seats' positions here.
 */
export const decodeSeatLayout = record({
  columns: int,
  createdAt: text,
  id: text,
  merchantId: text,
  merchantOperatingCityId: text,
  name: text,
  rows: int,
  updatedAt: text,
});
export type SeatLayout = Value<typeof decodeSeatLayout>;

/**
 * The status stands beside the seat, not in it: `isBookable` describes the seat itself.
 */
const decodeSeatWithStatus = record({
  seat: decodeSeat,
  status: apiEnums.SeatStatus.decodeSeatStatus,
});
export type SeatWithStatus = Value<typeof decodeSeatWithStatus>;

/** The seats of one trip, free or taken between the rider's two stops. */
export const decodeSeatLayoutResp = record({
  seatLayout: decodeSeatLayout,
  seats: each(decodeSeatWithStatus),
});
export type SeatLayoutResp = Value<typeof decodeSeatLayoutResp>;
