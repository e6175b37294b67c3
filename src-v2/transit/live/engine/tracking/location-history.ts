/*
 * Keeps the rider's recent fixes in a short list, and saves it on the device so that it can be
 * read back later.
 */
import { getJsonItem, setJsonItem } from '@/app/storage/storage';
import type { RiderLocation } from '../../../journey/live-leg';
import type { History } from '../checks/fixes';

const KEPT_FIXES = 100;
const KEPT_MS = 300_000;

export const saveLocationHistory = (history: History) => setJsonItem('rider_location_history', history);

/**
 * A null entry fails the coordinate check before its timestamp is read, and fixes stamped too far
 * ahead go too.
 */
export const loadLocationHistory = (now: number): History =>
  getJsonItem<RiderLocation[]>('rider_location_history', []).filter(
    fix =>
      [fix?.lat, fix?.lon, fix?.accuracy].every(Number.isFinite) && Math.abs(now - fix.timestamp) < KEPT_MS,
  );

export const withFix = (history: History, fix: RiderLocation): History =>
  [...history.filter(({ timestamp }) => fix.timestamp - timestamp < KEPT_MS), fix].slice(-KEPT_FIXES);
