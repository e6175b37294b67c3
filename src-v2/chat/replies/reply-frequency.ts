import { getJsonItem, setJsonItem } from '@/app/storage/storage';

/** `false` turns off both the counting and the sorting. */
const STAGE_FREQUENCY_SORT_ENABLED = true;
const KEY = 'CHAT_STAGE_SUGGESTION_FREQUENCY_MAP';

/** How far the driver has come. Riders say different things at each of these. */
export type ReplyBucket = 'driverAssigned' | 'driverOnTheWay' | 'driverIsAtPickup';

const storedCounts = () => getJsonItem<Partial<Record<ReplyBucket, Record<string, number>>>>(KEY, {});

export function recordStageReplyChoice(bucket: ReplyBucket | undefined, id: string) {
  if (!STAGE_FREQUENCY_SORT_ENABLED || !bucket) return;
  const all = storedCounts();
  setJsonItem(KEY, { ...all, [bucket]: { ...all[bucket], [id]: (all[bucket]?.[id] ?? 0) + 1 } });
}

/** Puts first what the rider has chosen most often at this point of a ride. */
export function reorderByStageFrequency<Item extends { id: string }>(items: Item[], bucket?: ReplyBucket) {
  const counts = STAGE_FREQUENCY_SORT_ENABLED && bucket && storedCounts()[bucket];
  return counts ? [...items].sort((a, b) => (counts[b.id] ?? 0) - (counts[a.id] ?? 0)) : items;
}
