import { useMemo, useSyncExternalStore } from 'react';
import { type Decoder, fieldsOf } from '@/api/codec/decoder';
import {
  decodePassInfoAPIEntityArray,
  decodePurchasedPassAPIEntityArray,
  type PassInfoAPIEntity,
  type PurchasedPassAPIEntity,
} from '@/api/entities/transit/passes';
import { waitingArguments } from '@/app/http/connection/pending-requests';
import { getJsonItem, getStringItem, setJsonItem } from '@/app/storage/storage';
import type { KeyFor } from '@/app/storage/stored-keys';
import { trustedNow } from '@/app/time/trusted-time';
import { DAY_MS, istMidnightOf } from './pass-dates';
import type { PassVerification } from './pass-endpoints';
import { isTouristPass, passAsOf } from './pass-rules';

export interface CacheEntry<Item> {
  data: Item[];
  savedAt: number;
}

/** A stored list goes through its decoder like an answer, so a damaged one counts as none. */
function readEntry<Item>(key: KeyFor<'json'>, decode: Decoder<Item[]>): CacheEntry<Item> | undefined {
  const { data, savedAt } = fieldsOf(getJsonItem<unknown>(key, undefined));
  const items = decode.read(data);
  return items && { data: items, savedAt: Number(savedAt) };
}

export const getCachedAvailablePasses = (language: string) =>
  readEntry(`available_passes_${language}`, decodePassInfoAPIEntityArray);

export const saveAvailablePassesToCache = (data: PassInfoAPIEntity[], language: string) =>
  setJsonItem(`available_passes_${language}`, { data, savedAt: Date.now() });

export const isAvailablePassesCacheValid = (entry: CacheEntry<unknown> | undefined, expiryDays = 7) =>
  !!entry && Date.now() - entry.savedAt < expiryDays * DAY_MS;

export const getCachedPurchasedPasses = () =>
  readEntry('PURCHASED_PASSES', decodePurchasedPassAPIEntityArray);

const listeners = new Set<() => void>();

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** The bus on which a pass was shown, and the day: the backend tells only the bus. */
interface Showing {
  bus: string;
  day: number;
}
type Showings = Record<string, Showing | undefined>;

const showings = () => getJsonItem<Showings>('PASS_SHOWINGS', {});
const today = () => istMidnightOf(trustedNow());

/** The day on which a pass was shown last, as far as this phone knows. */
export const dayOfShowing = (purchasedPassId: string) => showings()[purchasedPassId]?.day;

function noteShowings(passes: readonly PurchasedPassAPIEntity[], shown?: { id: string; day: number }) {
  const before = showings();
  const noted = passes.flatMap(({ id, lastVerifiedVehicleNumber: bus }) => {
    const known = before[id];
    // Activated without a bus, it may later come with the old one again.
    if (!bus) return known ? [[id, known] as const] : [];
    if (shown?.id === id) return [[id, { bus, day: shown.day }] as const];
    return [[id, known?.bus === bus ? known : { bus, day: today() }] as const];
  });
  setJsonItem('PASS_SHOWINGS', Object.fromEntries(noted) satisfies Showings);
}

/**
 * The pass with the bus on which it was shown on that day. Of an earlier day's, conductors want to see
 * nothing: then it has to be activated again, unless it stays active without a bus.
 */
export const withBusOfDay = (
  pass: PurchasedPassAPIEntity,
  day: number,
  staysActive = false,
): PurchasedPassAPIEntity =>
  pass.lastVerifiedVehicleNumber && (dayOfShowing(pass.id) ?? day) < day
    ? { ...pass, lastVerifiedVehicleNumber: staysActive ? '' : undefined }
    : pass;

/** `shown` is a pass that was shown on its bus on that day. */
export function savePurchasedPassesToCache(
  data: PurchasedPassAPIEntity[],
  shown?: Parameters<typeof noteShowings>[1],
) {
  noteShowings(data, shown);
  setJsonItem('PURCHASED_PASSES', { data, savedAt: Date.now() });
  for (const listener of listeners) listener();
}

const readText = () => getStringItem('PURCHASED_PASSES');

/** The stored passes, also as they change. */
export function useStoredPasses() {
  const text = useSyncExternalStore(subscribe, readText);
  return useMemo(() => (text ? getCachedPurchasedPasses() : undefined), [text]);
}

/** A pass that was shown on a bus without a network keeps that bus, until the backend has heard of it. */
function withWaitingVerifications(passes: PurchasedPassAPIEntity[]) {
  const calls = waitingArguments('multimodalPassPurchasedPassIdVerifyPost') as PassVerification[];
  return passes.map(pass => {
    const newest = calls.findLast(({ purchasedPassId }) => purchasedPassId === pass.id);
    return newest ? { ...pass, lastVerifiedVehicleNumber: newest.body.vehicleNumber } : pass;
  });
}

const isSpentTouristPass = (pass: PurchasedPassAPIEntity) => isTouristPass(pass) && pass.status === 'Expired';

/** Stores the backend's list of the rider's passes. */
export const keepFreshPasses = (fresh: PurchasedPassAPIEntity[]) =>
  savePurchasedPassesToCache(withWaitingVerifications(fresh.filter(pass => !isSpentTouristPass(pass))));

/** Stored passes can be used as long as one of them is valid, however old the list is. */
export const isCachedPassesValid = (entry: CacheEntry<PurchasedPassAPIEntity> | undefined) =>
  !!entry?.data.some(pass => passAsOf(pass, trustedNow()).status !== 'Expired');

function changePass(purchasedPassId: string, changes: Partial<PurchasedPassAPIEntity>, shownOn?: number) {
  const passes = getCachedPurchasedPasses()?.data;
  if (passes)
    savePurchasedPassesToCache(
      passes.map(pass => (pass.id === purchasedPassId ? { ...pass, ...changes } : pass)),
      shownOn === undefined ? undefined : { id: purchasedPassId, day: shownOn },
    );
}

/**
 * Marks a pass as activated on a vehicle, today unless told otherwise. An empty number does so
 * too; only `undefined` doesn't.
 */
export const updatePassVerification = (
  purchasedPassId: string,
  vehicleNumber: string | undefined,
  shownOn = today(),
) => changePass(purchasedPassId, { lastVerifiedVehicleNumber: vehicleNumber }, shownOn);

export const updatePassPreferredRouteSet = (purchasedPassId: string) =>
  changePass(purchasedPassId, { isPreferredSourceAndDestinationSet: true });

export const savePassPhotoToCache = (mediaId: string, base64: string, expiresAtMs: number) =>
  setJsonItem(`pass_photo_${mediaId}`, { base64, expiresAtMs });

export function getCachedPassPhoto(mediaId: string) {
  const { base64, expiresAtMs } = getJsonItem(`pass_photo_${mediaId}`, { base64: '', expiresAtMs: 0 });
  return (expiresAtMs > trustedNow() && base64) || undefined;
}
