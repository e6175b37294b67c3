import type { SosLocationRes } from '@/api/entities/rider/sos';
import { hear } from '@/app/http/heard';
import { selectLocationSharingContext } from '@/app/session/session-selectors';
import { dispatch, store } from '@/app/store/store';
import { serverNow } from '@/app/time/each-second';
import { distanceMetres } from '@/maps/geometry/spherical-geometry';
import { getCurrentLocation } from '@/places/location/current-position';
import { standInPosition } from '@/places/location/mock-position';
import type { DevicePosition } from '@/platform/location/device-position';
import { selectFollowedAlarms } from '../sos/reports-slice';
import { sosCalls, untracked } from '../sos/sos-endpoints';
import { lookForCar, notePosition, positionOfSos } from '../sos/sos-position';
import { selectSos } from '../sos/sos-slice';
import { selectSharingConfig } from './sharing-driver';
import { endOf } from './sharing-step';

/** A rider who stands still is reported this often, so that the backend's position is never old. */
const HEARTBEAT_MS = 20_000;
/** The location service keeps its interval only roughly: a position may come so much early. */
const SLACK_MS = 1000;

let last: { sosId: string; at: number; point: { lat: number; lon: number } } | undefined;

/** Milliseconds since the last report under the running sharing; nothing without one. */
function silenceMs() {
  const context = selectLocationSharingContext(store.getState());
  if (!context) return undefined;
  return last?.sosId === context.sosId ? Math.abs(Date.now() - last.at) : Number.POSITIVE_INFINITY;
}

/** Reports a position if the rider has moved or it is time. After a failure, the next one goes at once. */
export async function reportPosition(position: DevicePosition) {
  notePosition(position);
  const state = store.getState();
  const { sosId, sosOrigin, earlier } = selectLocationSharingContext(state) ?? {};
  const silence = silenceMs();
  if (!sosId || silence === undefined) return;

  const { latitude, longitude, accuracy } = position.coords;
  const point = standInPosition() ?? { lat: latitude, lon: longitude };
  const { locationSharingUpdateIntervalMs, locationSharingMinDisplacementMeters } =
    selectSharingConfig(state);
  const hasMoved = !!last && distanceMetres(last.point, point) >= locationSharingMinDisplacementMeters;
  if (silence + SLACK_MS < Math.max(locationSharingUpdateIntervalMs, hasMoved ? 0 : HEARTBEAT_MS)) return;

  const report = { sosId, at: Date.now(), point };
  last = report;
  const ownPosition = { ...point, accuracy: accuracy ?? undefined };
  const send = (id: string, body: SosLocationRes) =>
    dispatch(sosCalls.sosSosIdTrackingPost.initiate({ sosId: id, body }, untracked));
  if (earlier && serverNow() < endOf(earlier)) void send(earlier.sosId, ownPosition);
  const sos = selectSos(state);
  const isAboutOther = sos.passenger === 'other' && sos.sosId === sosId;
  // Nobody is to follow the one who has called for help for somebody else.
  if (isAboutOther) await lookForCar(sos);
  else if (sosOrigin)
    for (const alarm of selectFollowedAlarms(state)) if (alarm.sosId) void send(alarm.sosId, ownPosition);
  const body = isAboutOther ? positionOfSos() : ownPosition;
  if (!body) return;
  const { error } = await send(sosId, body);
  if (!error) hear(`position ${sosId}`);
  else if (last === report) last = undefined;
}

/**
 * Measures the position and reports it when the location service has been silent: at the start, and in a
 * browser while the rider stands still.
 */
export async function reportIfSilent() {
  if ((silenceMs() ?? 0) + SLACK_MS < HEARTBEAT_MS) return;
  const position = await getCurrentLocation().catch(() => undefined);
  if (position) await reportPosition(position);
}
