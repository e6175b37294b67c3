import type { Value } from '../../codec/decoder';
import { each } from '../../codec/lists';
import { optional, record } from '../../codec/record';
import { text } from '../../codec/scalars';

/** An open support ticket, with the short id of the ride that it is about. */
const decodeActiveTicketsRes = record({ rideId: optional(text), ticketId: text });
export type ActiveTicketsRes = Value<typeof decodeActiveTicketsRes>;

export const decodeGetAllActiveTicketsRes = record({ activeTickets: each(decodeActiveTicketsRes) });
export type GetAllActiveTicketsRes = Value<typeof decodeGetAllActiveTicketsRes>;
