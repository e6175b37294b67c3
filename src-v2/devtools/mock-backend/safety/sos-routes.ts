/*
 * Answers the app's SOS requests from the alarms held in mockAlarms. Creating an SOS adds an
 * alarm, and so does tracking without a known one; the routes by id then change or read it, and
 * the details routes look it up by ride or by person. Routes by id go through alarmRoute, so their
 * handlers run only with an alarm that was found. An alarm's contacts are split into those
 * notified and those left out.
 */
import { fieldsOf, itemsOf } from '@/api/codec/decoder';
import { decodeSosLocationRes, type SosType } from '@/api/entities/rider/sos';
import { mockUploads } from '../files/mock-uploads';
import type { MockFile } from '../files/request-body';
import { mockRider } from '../mock-rider';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockChoice } from '../panel-controls';
import { mockBookings } from '../ride/mock-bookings';
import { mockSettings } from './emergency-settings';
import { type MockAlarm, mockAlarms } from './mock-alarms';
import { friendsPosition } from './mock-friend';
import { ridesOfSos } from './rides-of-sos';

export const safetyFlow = mockChoice('safetyFlow', 'An SOS goes to', {
  DEFAULT: 'The safety team',
  POLICE: 'The police',
  DASHBOARD: 'The police, through the team',
});

const done = { result: 'Success' };
const alreadyResolved = refused(400, 'ALREADY_RESOLVED', 'The SOS is already resolved');

/**
 * A position that doesn't decode counts as no position instead of refusing the request.
 */
function positionIn(json: unknown) {
  const position = decodeSosLocationRes(json);
  return position.ok ? position.value : undefined;
}

function detailsOf(sos: MockAlarm | undefined) {
  // The flow is read at each request, so changing it in the panel also affects an SOS that is
  // already open. POLICE gives the trigger FRONTEND and DASHBOARD gives DASHBOARD; with DEFAULT no
  // external config is sent at all.
  const triggerSource = safetyFlow.get() === 'POLICE' ? 'FRONTEND' : 'DASHBOARD';
  return {
    sos,
    externalSOSConfig: safetyFlow.get() === 'DEFAULT' ? undefined : { flow: 'ERSS', triggerSource },
  };
}

/** A route about one SOS, which has to exist. */
const alarmRoute = (
  method: string,
  path: string,
  answer: (alarm: MockAlarm, request: MockRequest) => unknown,
) =>
  createRoute(method, path, (request: MockRequest) => {
    const alarm = mockAlarms.find(request.params.sosId);
    return alarm ? answer(alarm, request) : refused(404, 'SOS_NOT_FOUND', 'There is no such SOS');
  });

/**
 * A known sosId goes on with its alarm, and the request then changes only its contacts. Without a
 * match a new alarm starts in LiveTracking at the customer's position.
 */
function startTracking({ body }: MockRequest) {
  const alarm =
    mockAlarms.find(body.sosId) ??
    mockAlarms.add({ sosState: 'LiveTracking', currentLocation: positionIn(body.customerLocation) });
  // Numbers that are told now move from one list to the other: with leftOut 1 and 2 and contacts
  // holding 2, notified gains 2 and leftOut keeps 1. The numbers are made strings first, since
  // includes compares without converting.
  const told = itemsOf(body.contacts).map(String);
  mockAlarms.change(alarm.id, {
    notified: [...alarm.notified, ...told],
    leftOut: alarm.leftOut.filter(number => !told.includes(number)),
  });
  return { sosId: alarm.id, trackingUrl: `https://track.example/${alarm.id}` };
}

const contactNumbers = () =>
  itemsOf(mockSettings.get().defaultEmergencyNumbers).map(contact => String(fieldsOf(contact).mobileNumber));

/**
 * Of an SOS in a ride the backend tells the contacts by itself; before, after and
 * outside of one, only when asked to.
 */
function contactsTold({ rideId, notifyAllContacts }: Record<string, unknown>) {
  // All the contacts land in one list, never some in each. The other key is left out of the
  // result, so spreading it into a new alarm sets nothing for that key.
  const numbers = contactNumbers();
  // The ride may be the current booking or one of the others, so both are searched. A ride whose
  // driver is still on the way, in DRIVER_EN_ROUTE, doesn't count yet.
  const isDriverHere = [mockBookings.current(), ...mockBookings.others()].some(
    ({ state }) =>
      state.rideId === rideId && ['DRIVER_ARRIVED', 'RIDE_IN_PROGRESS'].includes(state.currentPhase),
  );
  return notifyAllContacts === true || isDriverHere ? { notified: numbers } : { leftOut: numbers };
}

/**
 * In getDetailsByPerson the status arrives inside double quotes, so the stored one is wrapped in
 * quotes before the two are compared. The search runs from the end of the list and takes the last
 * alarm of this rider that matches.
 */
export const sosRoutes = [
  createRoute('POST', '/sos/create', ({ body }) => {
    // The ticket's number is worked out before the alarm is added: with two alarms in the list the
    // new one gets mock-ticket-3.
    const { id, ticketId } = mockAlarms.add({
      ...contactsTold(body),
      ridesThen: ridesOfSos(),
      flow: body.flow as SosType,
      rideId: body.rideId as string | undefined,
      currentLocation: positionIn(body.customerLocation),
      ticketId: `mock-ticket-${mockAlarms.list().length + 1}`,
    });
    return { sosId: id, kaptureTicketId: ticketId };
  }),
  createRoute('POST', '/sos/startTracking', startTracking),
  createRoute('GET', '/sos/getDetails/:rideId', ({ params }) => detailsOf(mockAlarms.ofRide(params.rideId))),
  createRoute('GET', '/sos/getDetailsByPerson/:status', ({ params }) =>
    detailsOf(
      mockAlarms
        .list()
        .findLast(
          ({ status, personId }) => `"${status}"` === params.status && personId === mockRider.get().id,
        ),
    ),
  ),
  alarmRoute('POST', '/sos/updateState/:sosId', ({ id, status }) => {
    if (status === 'Resolved') return alreadyResolved;
    // The left-out contacts are read afresh from the settings, while those already notified stay
    // as they are.
    mockAlarms.change(id, { sosState: 'SosActive', leftOut: contactNumbers() });
    return done;
  }),
  alarmRoute('POST', '/sos/markRideAsSafe/:sosId', ({ id, status }) => {
    if (status === 'Resolved') return alreadyResolved;
    // Once this is stored, a further call to this route or to updateState for the same alarm is
    // answered with the 400 refusal.
    mockAlarms.change(id, { status: 'Resolved' });
    return done;
  }),
  alarmRoute('GET', '/sos/:sosId/tracking', alarm => ({
    currentLocation: friendsPosition(alarm) ?? alarm.currentLocation,
    sosState: alarm.sosState,
    status: alarm.status,
  })),
  alarmRoute('POST', '/sos/:sosId/tracking', ({ id, positionCount }, { body }) => {
    // Each report counts, whatever its body holds: after four reports the next one makes five.
    mockAlarms.change(id, { currentLocation: positionIn(body), positionCount: positionCount + 1 });
    return done;
  }),
  alarmRoute('POST', '/sos/:sosId/upload', async ({ id, uploads }, { body }) => {
    // The file has to be kept first, because the alarm's entry is made of the name and size that
    // come back, such as "clip.mp4 (1200 bytes)".
    const { name, size } = await mockUploads.keep(body.payload as MockFile);
    mockAlarms.change(id, { uploads: [...uploads, `${name} (${size} bytes)`] });
    return done;
  }),
];
