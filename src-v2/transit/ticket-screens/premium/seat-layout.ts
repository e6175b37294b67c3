/*
 * Loads a route's seat layout and brings two kinds of answer into one shape: seats that come
 * wrapped with a status, and bare seats whose status is worked out from a list of seat labels. The
 * query's answer passes through the decoder before a caller gets it, and the second mapper takes
 * that decoded value. Both mappers build new seat objects and leave their input as it was.
 */
import type { Value } from '@/api/codec/decoder';
import { each } from '@/api/codec/lists';
import { record } from '@/api/codec/record';
import {
  decodeSeat,
  decodeSeatLayout,
  type Seat,
  type SeatLayout,
  type SeatLayoutResp,
  type SeatWithStatus,
} from '@/api/entities/transit/seat-layouts';
import { params, url } from '@/app/http/address';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';

const decodeSeatLayoutDetailsResp = record({ seatLayout: decodeSeatLayout, seats: each(decodeSeat) });
export type SeatLayoutDetailsResp = Value<typeof decodeSeatLayoutDetailsResp>;

export const { useFrfsRouteRouteIdSeatLayoutGetQuery } = api.injectEndpoints({
  endpoints: build => ({
    frfsRouteRouteIdSeatLayoutGet: build.query<
      SeatLayoutDetailsResp,
      { routeId: string; vehicleNumber?: string }
    >({
      query: ({ routeId, vehicleNumber }) => ({
        url: url`/frfs/route/${routeId}/seatLayout?` + params({ vehicleNumber }),
        method: 'GET',
      }),
      transformResponse: answer(decodeSeatLayoutDetailsResp),
    }),
  }),
});

export type SeatUI = Seat & Pick<SeatWithStatus, 'status'>;

export interface SeatLayoutUI {
  seatLayout: Pick<SeatLayout, 'id' | 'name' | 'rows' | 'columns'>;
  seats: SeatUI[];
}

/**
 * Lifts each seat out of its wrapper. The status is written after the spread, so it wins over a
 * field of that name in the seat.
 */
export const mapSeatLayoutRespToSeatLayoutUI = ({ seatLayout, seats }: SeatLayoutResp): SeatLayoutUI => ({
  seatLayout,
  seats: seats.map(({ seat, status }) => ({ ...seat, status })),
});

/** A route's layout in which all but the rider's seats are crossed out. */
export const mapSeatLayoutDetailsToSeatLayoutUI = (
  { seatLayout, seats }: SeatLayoutDetailsResp,
  ...seatLabels: string[]
): SeatLayoutUI => ({
  seatLayout,
  seats: seats.map(seat => ({
    ...seat,
    status: seatLabels.includes(seat.seatLabel) ? 'AVAILABLE' : 'BLOCKED',
  })),
});
