import { store } from '@/app/store/store';
import { getTranslationString as t } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { rideLabels } from '../ride-labels';

const STEP_METRES = 100;

/**
 * Tells riders who don't see the map how far the driver of a ride still is: each hundred metres once, and
 * only ever less. The next driver has a ride of their own.
 */
export function createDistanceAnnouncer() {
  let lastStep = Number.POSITIVE_INFINITY;
  let lastRideId = '';
  return (rideId: string, metres: number) => {
    if (rideId !== lastRideId) lastStep = Number.POSITIVE_INFINITY;
    lastRideId = rideId;
    if (metres < 0 || !store.getState().session.screenReaderEnabled) return;
    const step = Math.floor(metres / STEP_METRES);
    if (metres === 0) lastStep = -1;
    else if (step >= 1 && step < lastStep) {
      lastStep = step;
      screenReader.announce(t(rideLabels.DriverIsMetersAway, [step * STEP_METRES]));
    } else if (step === 0 && lastStep > 0 && Number.isFinite(lastStep)) lastStep = 0;
  };
}
