import type { DevicePosition } from '@/platform/location/device-position';
import { driveSos } from '../sos/sos-engine';
import { notePosition } from '../sos/sos-position';
import { endSosIfResolved } from '../sos/watch-resolution';
import { reportPosition } from './position-reports';
import { keepSharing, noteServiceSign } from './sharing-driver';

/** One round for each position. It needs no screen: token, SOS and sharing come from the device's store. */
export async function runLocationTask(position: DevicePosition) {
  noteServiceSign();
  notePosition(position);
  const sosStep = driveSos();
  await keepSharing();
  await Promise.all([sosStep, reportPosition(position), endSosIfResolved()]);
}
