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

/** The bus on which each pass was shown last, and the day: the backend tells only the bus. */
type Showings = Record<string, { bus: string; day: number } | undefined>;

const showings = () => getJsonItem<Showings>('PASS_SHOWINGS', {});
const today = () => istMidnightOf(trustedNow());

function noteShowings(passes: readonly PurchasedPassAPIEntity[], shownNow?: string) {
  const before = showings();
  const noted = passes.flatMap(({ id, lastVerifiedVehicleNumber: bus }) => {
    const known = before[id];
    return bus ? [[id, known?.bus === bus && id !== shownNow ? known : { bus, day: today() }] as const] : [];
  });
  setJsonItem('PASS_SHOWINGS', Object.fromEntries(noted) satisfies Showings);
}

/** The pass with the bus on which it was shown on that day. Of an earlier day's, conductors want to see nothing. */
export const withBusOfDay = (pass: PurchasedPassAPIEntity, day: number): PurchasedPassAPIEntity =>
  pass.lastVerifiedVehicleNumber && (showings()[pass.id]?.day ?? day) < day
    ? { ...pass, lastVerifiedVehicleNumber: undefined }
    : pass;

/** `shownNow` is the pass that the rider shows on a bus at this moment. */
export function savePurchasedPassesToCache(data: PurchasedPassAPIEntity[], shownNow?: string) {
  noteShowings(data, shownNow);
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

function changePass(purchasedPassId: string, changes: Partial<PurchasedPassAPIEntity>, shownNow?: string) {
  const passes = getCachedPurchasedPasses()?.data;
  if (passes)
    savePurchasedPassesToCache(
      passes.map(pass => (pass.id === purchasedPassId ? { ...pass, ...changes } : pass)),
      shownNow,
    );
}

/** Marks a pass as activated on a vehicle. An empty number does so too; only `undefined` doesn't. */
export const updatePassVerification = (purchasedPassId: string, vehicleNumber: string | undefined) =>
  changePass(purchasedPassId, { lastVerifiedVehicleNumber: vehicleNumber }, purchasedPassId);

export const updatePassPreferredRouteSet = (purchasedPassId: string) =>
  changePass(purchasedPassId, { isPreferredSourceAndDestinationSet: true });

export const savePassPhotoToCache = (mediaId: string, base64: string, expiresAtMs: number) =>
  setJsonItem(`pass_photo_${mediaId}`, { base64, expiresAtMs });

export function getCachedPassPhoto(mediaId: string) {
  const { base64, expiresAtMs } = getJsonItem(`pass_photo_${mediaId}`, { base64: '', expiresAtMs: 0 });
  return (expiresAtMs > trustedNow() && base64) || undefined;
}
