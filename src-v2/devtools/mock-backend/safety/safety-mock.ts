/*
 * Puts the safety mocks together for the demo: routes, stories to start from, a panel of buttons
 * and controls for scripts. Buttons and controls act on the same stored alarms, contacts and
 * friend, so a step done by one shows in the other's readings. Most stories only prepare that
 * state and start a ride.
 */
import { navigate } from '@/app/routes/navigate';
import { everyEdition } from '@/config/remote-defaults/every-edition';
import type { MockFeature, Story } from '../mock-feature';
import { button, readout } from '../panel-controls';
import { sendPush } from '../pushes/send-push';
import { startMockRide } from '../ride/ride-stories';
import { mockIssues } from '../support/mock-issues';
import { emergencySettingsRoutes, haveContacts } from './emergency-settings';
import { type MockAlarm, mockAlarms } from './mock-alarms';
import { friend, friendRoutes } from './mock-friend';
import { dialled, installMockPhone, shakePhone } from './mock-phone';
import { noteRidesOfSos } from './rides-of-sos';
import { chargesOnTheRoad } from './road-charges';
import { safetyFlow, sosRoutes } from './sos-routes';

/**
 * A shared location in a ride reads "Sharing in a ride · Pending · 3 positions", followed by
 * whoever was notified and the uploads.
 */
function describe({ sosState, flow, status, rideId, positionCount, uploads, notified }: MockAlarm) {
  const kind = sosState === 'LiveTracking' ? 'Sharing' : `SOS (${flow.tag})`;
  return [
    `${kind}${rideId ? ' in a ride' : ''}`,
    status,
    `${positionCount} positions`,
    ...notified,
    ...uploads,
  ].join(' · ');
}

/**
 * Resolves every alarm, the friend's too. Each change stores a new list, so the loop safely runs
 * on over the one it began with.
 */
function resolveAll() {
  for (const { id } of mockAlarms.list()) mockAlarms.change(id, { status: 'Resolved' });
}

/**
 * Contacts are saved first, so they are there by the time the ride begins.
 */
function rideWithContacts() {
  haveContacts();
  startMockRide('RIDE_IN_PROGRESS');
}

/**
 * Completes the push type, as in SAFETY_ALERT_DEVIATION.
 */
const rideAlert = (kind: 'RIDE_STOPPAGE' | 'DEVIATION') =>
  sendPush({ type: `SAFETY_ALERT_${kind}`, title: 'Is everything all right?' });

/**
 * The charges are chosen before the ride starts, so they are in place for its fare: 25 for the
 * toll and 15 for parking. Nothing here sets the choice back afterwards.
 */
function cabRide() {
  chargesOnTheRoad.set('both');
  startMockRide('RIDE_IN_PROGRESS', { tierTypes: ['SEDAN'] });
}

const openTab = () => navigate('safetyTab_homeScreen');

/**
 * Only the stories without a ride have an `open` step, which goes to the safety tab. Those with a
 * ride leave it out.
 */
const stories: Story[] = [
  {
    id: 'safety',
    title: 'Raise an SOS',
    hint: 'Press SOS, shake the phone or hold F8',
    prepare: haveContacts,
    open: openTab,
  },
  {
    id: 'safety-ride',
    title: 'Feel unsafe in a ride',
    hint: 'Press “Safety” on the map',
    prepare: rideWithContacts,
  },
  {
    id: 'safety-classic',
    title: 'The classic SOS screen',
    edition: 'rombuDuzar',
    prepare: haveContacts,
    open: openTab,
  },
  {
    id: 'safety-centre',
    title: 'The safety centre',
    edition: 'corvane',
    city: 'amsterdam',
    prepare: rideWithContacts,
  },
  {
    id: 'ride-checks',
    title: 'A cab ride with questions',
    hint: 'Answer them below the driver',
    prepare: cabRide,
  },
  { id: 'ride-checks-delhi', title: 'The same in Delhi', city: 'delhi', prepare: cabRide },
  {
    id: 'follow',
    title: 'Follow a friend’s ride',
    hint: 'Press the card; the friend’s buttons are below',
    prepare: friend.sharesRide,
  },
];

/**
 * The friend's deeds are handed to buttons as bare functions, so they must not rely on `this`.
 */
export const safetyMock: MockFeature = {
  routes: [...emergencySettingsRoutes, ...sosRoutes, ...friendRoutes],
  // Has to run before the app listens for shakes: `shakePhone` reaches only listeners that were
  // added through the replaced `listen`. The watch on the store likewise notes rides only for an
  // SOS raised after this.
  install() {
    installMockPhone();
    noteRidesOfSos();
  },
  demoSettings: { remoteValues: { support_number: everyEdition({ safetyNumber: '08000000000' }) } },
  panel: {
    subject: 'Safety',
    sections: {
      SOS: [
        safetyFlow,
        button('Shake the phone', shakePhone),
        button('The safety team resolves it', resolveAll),
      ],
      'Ride checks': [
        button('The car stands still', () => rideAlert('RIDE_STOPPAGE')),
        button('The car leaves the route', () => rideAlert('DEVIATION')),
        chargesOnTheRoad,
      ],
      'A friend': [
        button('Shares a ride', friend.sharesRide),
        button('Shares the location', friend.sharesLocation),
        button('Raises an SOS', friend.raisesSos),
        button('Is safe', friend.isSafe),
        button('Is let out early', friend.isLetOut),
        button('Arrives', friend.arrives),
      ],
      'The backend has': [
        readout(() => [
          ...mockAlarms.list().map(describe),
          ...mockIssues.list().map(({ description }) => `Report: ${description}`),
        ]),
      ],
      Dialled: [readout(() => dialled.get().list.map(({ number }) => number))],
    },
  },
  stories,
  controls: {
    rideAlert,
    // Takes the name of a deed, so `friend('arrives')` does what the button does.
    friend: (deed: keyof typeof friend) => friend[deed](),
    shakePhone,
    resolveAlarms: resolveAll,
    alarms: mockAlarms.list,
    // Read on each call, so a script sees the numbers dialled up to that moment.
    dialled: () => dialled.get().list,
  },
};
