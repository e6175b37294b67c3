import { type Decoder, fieldsOf } from '@/api/codec/decoder';
import {
  decodePassInfoAPIEntityArray,
  decodePurchasedPassAPIEntityArray,
  type PassInfoAPIEntity,
  type PurchasedPassAPIEntity,
} from '@/api/entities/transit/passes';
import { getJsonItem, setJsonItem } from '@/app/storage/storage';
import type { KeyFor } from '@/app/storage/stored-keys';
import { trustedNow } from '@/app/time/trusted-time';
import { DAY_MS } from './pass-dates';
import { passAsOf } from './pass-rules';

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

export const savePurchasedPassesToCache = (data: PurchasedPassAPIEntity[]) =>
  setJsonItem('PURCHASED_PASSES', { data, savedAt: Date.now() });

/** Bought passes count for as long as one of them runs, however long ago they were fetched. */
export const isCachedPassesValid = (entry: CacheEntry<PurchasedPassAPIEntity> | undefined) =>
  !!entry?.data.some(pass => passAsOf(pass, trustedNow()).status !== 'Expired');

function changePass(purchasedPassId: string, changes: Partial<PurchasedPassAPIEntity>) {
  const passes = getCachedPurchasedPasses()?.data;
  if (passes)
    savePurchasedPassesToCache(
      passes.map(pass => (pass.id === purchasedPassId ? { ...pass, ...changes } : pass)),
    );
}

/** An empty vehicle number means activated as well; only an absent one doesn't. */
export const updatePassVerification = (purchasedPassId: string, vehicleNumber: string | undefined) =>
  changePass(purchasedPassId, { lastVerifiedVehicleNumber: vehicleNumber });

export const updatePassPreferredRouteSet = (purchasedPassId: string) =>
  changePass(purchasedPassId, { isPreferredSourceAndDestinationSet: true });

export const savePassPhotoToCache = (mediaId: string, base64: string, expiresAtMs: number) =>
  setJsonItem(`pass_photo_${mediaId}`, { base64, expiresAtMs });

export function getCachedPassPhoto(mediaId: string) {
  const { base64, expiresAtMs } = getJsonItem(`pass_photo_${mediaId}`, { base64: '', expiresAtMs: 0 });
  return (expiresAtMs > Date.now() && base64) || undefined;
}
