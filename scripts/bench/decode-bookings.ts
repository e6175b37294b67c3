/*
 * Prints how many times as long decoding 500 bookings takes as `JSON.parse` of the same text,
 * which makes figures from faster and slower machines comparable.
 */
import { list } from '../../src-v2/api/codec/lists';
import { decodeBookingAPIEntity } from '../../src-v2/api/entities/rides/bookings';
import { finishedTrip } from '../../src-v2/api/samples/bookings';
import { fastest } from './fastest';

const text = JSON.stringify(Array.from({ length: 500 }, (_, i) => ({ ...finishedTrip, id: `booking-${i}` })));
const decodeAll = list(decodeBookingAPIEntity);
const bookings: unknown = JSON.parse(text);
const decoded = decodeAll(bookings);
// Stops before the timing if the sample is refused.
if (!decoded.ok) throw new Error(decoded.reason);

const parse = fastest(() => JSON.parse(text));
const decode = fastest(() => decodeAll(bookings));
console.log(decode / parse);
