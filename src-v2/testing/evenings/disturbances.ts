import type { LatLong } from '@/app/session/places';
import { hashOf, pick } from './pick';
import type { WatchedApp } from './watched-app';

const POSITION_LATE_MS = 10_000;
/** Some 450 metres. */
const STREET_DEGREES = 0.004;
const MINUTE_MS = 60_000;
/** What the phone knew when the line dropped is news for some time. */
const OFFLINE_MS = 90_000;
const CLOCK_OFF_MINUTES = [-3, 2, 5, 40];

type Disturbance = (evening: WatchedApp, step: number) => Promise<unknown>;

const placePhone = (evening: WatchedApp, place?: LatLong) =>
  evening.app.turn('placePhone', place) as LatLong | undefined;

/** The phone takes another street for its own at first. */
const wrongPosition: Disturbance = async (evening, step) => {
  const here = placePhone(evening);
  if (!here) return;
  const turn = hashOf(step, 'direction') * 2 * Math.PI;
  const there = {
    lat: here.lat + STREET_DEGREES * Math.sin(turn),
    lon: here.lon + STREET_DEGREES * Math.cos(turn),
  };
  evening.told.push('the position is a street off for ten seconds');
  await evening.act(() => placePhone(evening, there));
  await evening.watch(POSITION_LATE_MS);
  await evening.act(() => placePhone(evening, here));
};

/** The system closes the app. When it is opened again, the phone may have to find out where it is. */
const closedApp: Disturbance = async (evening, step) => {
  const here = hashOf(step, 'late') < 0.5 ? placePhone(evening) : undefined;
  if (here) {
    evening.told.push('after the next start, the position comes ten seconds late');
    evening.app.turn('forgetPlaceOfPhone');
  }
  await evening.restart();
  if (!here) return evening.watch(2000);
  await evening.watch(POSITION_LATE_MS);
  await evening.act(() => placePhone(evening, here));
};

/** The phone believes that it is connected, and nothing gets through. */
const deadLine: Disturbance = async evening => {
  if (evening.app.turn('getSwitch', 'network') !== 'okay') return;
  evening.told.push('no answer for a minute and a half');
  await evening.act(() => evening.app.turn('setSwitch', 'network', 'broken'));
  await evening.watch(OFFLINE_MS);
  evening.told.push('online');
  await evening.act(() => evening.app.turn('setSwitch', 'network', 'okay'));
};

const wrongClock: Disturbance = async (evening, step) => {
  const minutes = pick(step, CLOCK_OFF_MINUTES) ?? 2;
  evening.told.push(`the phone’s clock is put forward by ${minutes} minutes`);
  await evening.act(() => evening.app.putPhoneForward(minutes * MINUTE_MS));
};

/** The backend does what it is asked to, and the app doesn't hear of it. */
const lostAnswers: Disturbance = async evening => {
  evening.told.push('the next answer to each call gets lost');
  evening.app.turn('failEachOnce', 'answerLost');
};

const ASK_FOR_RIDE = ['POST /estimate/:estimateId/select2', 'POST /rideSearch/quotes/:quoteId/confirm'];

/** The rider walks into a lift right after "Book". */
const lineDrops: Disturbance = async evening => {
  evening.told.push('the line drops right after the next request for a ride');
  for (const call of ASK_FOR_RIDE) evening.app.turn('failNext', call, 'lineDrops');
};

const disturbances = { wrongPosition, closedApp, deadLine, wrongClock, lostAnswers, lineDrops };

/** What every phone does now and then. */
export async function disturb(evening: WatchedApp, step: number) {
  const kind = pick(step, Object.keys(disturbances) as (keyof typeof disturbances)[]);
  if (kind) await disturbances[kind](evening, step);
}
