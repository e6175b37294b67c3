/*
 * Checks that an answer with enum values unknown to the app can still be read through
 * `readAnswer`, although its decoder alone refuses it. The table puts a new value into a sample
 * answer and names the part that must still come out. The two tests after it mark the limits of
 * this leniency: a list whose only ride is unreadable, and a booking without its id, are still
 * refused.
 */
import type { Decoder } from '../codec/decoder';
import { readAnswer } from '../codec/read-answer';
import { signedIn } from '../samples/account';
import { bookedTrip, finishedTrip, flowStatuses } from '../samples/bookings';
import { metroJourney } from '../samples/journeys';
import { searchResults } from '../samples/ride-search';
import { emergencySettings } from '../samples/safety';
import { decodeAuthRes } from './rider/account';
import { decodeEmergencySettingsRes } from './rider/safety';
import { decodeBookingAPIEntity } from './rides/bookings';
import { decodeGetPersonFlowStatusRes } from './rides/flow-status';
import { decodeGetQuotesRes } from './rides/ride-search';
import { decodeJourneyStatusResp } from './transit/journey-status';
import { decodeJourneyInfoResp } from './transit/journeys';

const NEW = 'OF_NEXT_YEAR';
/**
 * Only the kind is new. The contents are intact, so the booking can still be read, as `ONE_WAY` in
 * the row about the kind of a ride.
 */
const ofNewKind = { fareProductType: NEW, contents: bookedTrip.bookingDetails.contents };
/**
 * Lacks the contents as well, so even lenient reading can't save this ride. Its own id lets the
 * expected list show which of two rides was kept.
 */
const unreadable = { ...bookedTrip, id: 'other', bookingDetails: { fareProductType: NEW } };
const [refund] = finishedTrip.refunds;
const [method] = searchResults.paymentMethods;
/**
 * The first leg gets the new states, while the others go along unchanged to show that they
 * survive.
 */
const [leg, ...otherLegs] = metroJourney.legs;

// The last entry of a row is matched with `toMatchObject`, so it names just the fields that
// matter. Lists must still agree in length, which is how the first row proves that one of its two
// payment methods was dropped, and why the ticket row adds an empty object for each further leg.
test.each<[string, Decoder<unknown>, answer: object, read: object]>([
  [
    'a way to pay costs no fares',
    decodeGetQuotesRes,
    {
      ...searchResults,
      paymentMethods: [{ ...method, paymentInstrument: { instrumentType: NEW } }, method],
    },
    { paymentMethods: [{ id: method?.id }], estimates: searchResults.estimates.map(({ id }) => ({ id })) },
  ],
  [
    'a ride hides no other ride',
    decodeGetPersonFlowStatusRes,
    { currentStatus: { ...flowStatuses.riding.currentStatus, list: [unreadable, bookedTrip] } },
    { currentStatus: { status: 'ACTIVE_BOOKINGS', list: [{ id: bookedTrip.id }] } },
  ],
  [
    'the kind of a ride doesn’t hide it',
    decodeBookingAPIEntity,
    { ...bookedTrip, bookingDetails: ofNewKind },
    { id: bookedTrip.id, bookingDetails: { fareProductType: 'ONE_WAY' } },
  ],
  [
    'the state of a refund doesn’t hide its ride',
    decodeBookingAPIEntity,
    { ...finishedTrip, refunds: [{ ...refund, status: NEW }] },
    { id: finishedTrip.id, refunds: [] },
  ],
  [
    'the state of a ticket doesn’t hide it',
    decodeJourneyInfoResp,
    {
      ...metroJourney,
      legs: [{ ...leg, bookingStatus: { tag: 'FRFSTicket', contents: NEW } }, ...otherLegs],
    },
    { legs: [{ bookingStatus: { tag: 'FRFSTicket', contents: 'ACTIVE' } }, ...otherLegs.map(() => ({}))] },
  ],
  ...(
    [
      ['FRFSBooking', 'CONFIRMING'],
      ['TaxiBooking', 'CONFIRMED'],
      ['TaxiEstimate', 'DRIVER_QUOTE_REQUESTED'],
      ['TaxiRide', 'UPCOMING'],
    ] as const
  ).map(
    ([tag, standIn]) =>
      [
        `the state of a journey or of its ${tag} hides no ticket`,
        decodeJourneyInfoResp,
        {
          ...metroJourney,
          journeyStatus: NEW,
          legs: [{ ...leg, bookingStatus: { tag, contents: NEW } }, ...otherLegs],
        },
        { journeyStatus: 'CONFIRMED', legs: [{ bookingStatus: { tag, contents: standIn } }, ...otherLegs] },
      ] as [string, Decoder<unknown>, object, object],
  ),
  [
    'the state of a journey under way costs neither its end nor its vehicles',
    decodeJourneyStatusResp,
    { journeyChangeLogCounter: 1, journeyStatus: NEW, legs: [] },
    { journeyStatus: 'CONFIRMED' },
  ],
  [
    'a wish about sharing costs no emergency contacts',
    decodeEmergencySettingsRes,
    { ...emergencySettings, enableUnexpectedEventsCheck: NEW },
    { enableUnexpectedEventsCheck: NEW, shakeToActivate: emergencySettings.shakeToActivate },
  ],
  [
    'a way to sign in keeps nobody out',
    decodeAuthRes,
    { ...signedIn, authType: NEW },
    { token: signedIn.token },
  ],
])('of a newer backend, %s', (_, decode, answer, read) => {
  // Proves first that the new value does trouble the strict decoder, since otherwise the row would
  // show nothing about leniency.
  expect(decode(answer).ok).toBe(false);
  expect(readAnswer(decode, answer)).toMatchObject({ ok: true, value: read });
  // `readAnswer` reads leniently, but the decoder by itself is as strict as before.
  expect(decode(answer).ok).toBe(false);
});

test('a ride that can’t be read doesn’t look as if there were none', () => {
  // Dropping the only ride would leave an empty list, which reads as if no booking were active. In
  // the table a second, readable ride remains, and there the answer is accepted.
  const currentStatus = { status: 'ACTIVE_BOOKINGS', list: [unreadable] };
  expect(readAnswer(decodeGetPersonFlowStatusRes, { currentStatus }).ok).toBe(false);
});

test('an answer that lacks what it must have is refused as before', () => {
  const { id: _, ...nameless } = bookedTrip;
  // Compares the whole results, so the lenient way must also give the same reason as the strict
  // one.
  expect(readAnswer(decodeBookingAPIEntity, nameless)).toEqual(decodeBookingAPIEntity(nameless));
});
