import { useEffect, useState } from 'react';
import { ageOfFix } from '@/app/session/fix-age';
import { useAppStateChange } from '@/app/session/use-app-state-change';
import { serverNow } from '@/app/time/each-second';
import { isLocationOff } from '@/places/location/location-permission';
import { simulatedFixes, standInPosition } from '@/places/location/mock-position';
import { type DevicePosition, devicePosition } from '@/platform/location/device-position';
import type { RiderLocation } from '../../../journey/live-leg';
import type { JourneyTracker } from './journey-tracker';
import { saveLocationHistory } from './location-history';
import { updateLocationHistoryForStatus } from './location-status';
import { uploadRiderLocation } from './upload-rider-location';

const REPORT_EVERY_MS = 10_000;
const STAND_IN_EVERY_MS = 2500;
const STAND_IN_ACCURACY = 10;
const UNKNOWN_ACCURACY = 200;

/** Timetables and vehicles go by the server's clock, so fixes do too. */
const fixOf = ({ coords, timestamp }: DevicePosition): RiderLocation => ({
  lat: coords.latitude,
  lon: coords.longitude,
  accuracy: coords.accuracy ?? UNKNOWN_ACCURACY,
  timestamp: serverNow() - ageOfFix({ coords, timestamp }),
});

function followRider(tracker: JourneyTracker) {
  let [lastFixAt, lastSimulatedAt, reportedAt] = [0, 0, 0];
  let [isUploading, isStopped] = [false, false];
  let stopWatching: (() => void) | undefined;

  function report() {
    reportedAt = serverNow();
    updateLocationHistoryForStatus(tracker.getHistory());
    saveLocationHistory(tracker.getHistory());
    if (isUploading) return;
    isUploading = true;
    void uploadRiderLocation(tracker).finally(() => {
      isUploading = false;
    });
  }

  function take(fix: RiderLocation | undefined) {
    if (isStopped) return;
    // Must be worked out before the next line moves lastFixAt, or no silence would ever be seen.
    // The first fix after more than ten seconds is thus reported at once.
    const endsSilence = !!fix && serverNow() - lastFixAt > REPORT_EVERY_MS;
    if (fix) lastFixAt = serverNow();
    if (fix) tracker.addFix(fix);
    else tracker.tick();
    if (endsSilence || serverNow() - reportedAt >= REPORT_EVERY_MS) report();
  }
  const takeMeasured = (position: DevicePosition) => {
    if (!standInPosition()) take(fixOf(position));
  };

  /**
   * Watches the phone's position, without ever asking for the permission. A phone that lies still
   * sends nothing by itself, so it is asked for its position after ten seconds without a fix.
   */
  async function askPhone() {
    // The stop flag is read after the wait, as the cleanup may have run meanwhile and would miss a
    // watch that starts now.
    if (standInPosition() || (await isLocationOff()) || isStopped) return;
    // Keeps to one watch at a time. When the last callback clears it, the next round of the timer
    // starts a new one.
    stopWatching ??= devicePosition.watch(0, takeMeasured, () => {
      stopWatching = undefined;
    });
    if (serverNow() - lastFixAt >= REPORT_EVERY_MS) takeMeasured(await devicePosition.current('high'));
  }

  function everyTenSeconds() {
    askPhone().catch(() => undefined);
    tracker.tick();
    // Half the interval avoids doubling a report that a fix has just caused: one from 4 seconds
    // ago is enough, one from 6 seconds ago isn't.
    if (serverNow() - reportedAt >= REPORT_EVERY_MS / 2) report();
  }

  function askStandIn() {
    // Steps in only when the simulation has sent nothing for 2.5 seconds, so the two don't feed
    // the tracker together.
    const standIn = Date.now() - lastSimulatedAt >= STAND_IN_EVERY_MS && standInPosition();
    if (standIn)
      take({ lat: standIn.lat, lon: standIn.lon, accuracy: STAND_IN_ACCURACY, timestamp: serverNow() });
  }

  const stopSimulation = simulatedFixes.subscribe(position => {
    lastSimulatedAt = Date.now();
    take(position && fixOf(position));
  });
  const timers = [setInterval(everyTenSeconds, REPORT_EVERY_MS), setInterval(askStandIn, STAND_IN_EVERY_MS)];
  everyTenSeconds();

  return () => {
    isStopped = true;
    for (const timer of timers) clearInterval(timer);
    stopSimulation();
    stopWatching?.();
  };
}

/**
 * Feeds a journey's tracker with the rider's fixes while the app is in front, and
 * reports them every ten seconds.
 */
export function useRiderLocation(tracker: JourneyTracker) {
  const [isInFront, setIsInFront] = useState(true);
  useAppStateChange({ onActive: () => setIsInFront(true), onBackground: () => setIsInFront(false) });
  // Going to the background runs the cleanup; coming back starts afresh with its counters at zero.
  useEffect(() => (isInFront ? followRider(tracker) : undefined), [tracker, isInFront]);
}
