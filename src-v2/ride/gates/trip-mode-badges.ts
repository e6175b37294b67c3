/*
 * Works out which badges stand beside a pickup gate. Operators' entries come from remote config as
 * JSON keyed by zone, one of them is picked for the gate, and the two builders turn it into a
 * list: computed badges first, the operators' own last.
 */
import { isObject } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { getTranslationString } from '@/i18n/translate';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { gateTexts } from './gate-texts';

/** A badge of a pickup option, ready to show. Operators write theirs in this form. */
export interface GateBadgeItem {
  text: string;
  variant?: string;
  leadingIconUrl?: string;
  emphasisText?: string;
  testID?: string;
}

export interface GateBadgeEntry {
  /** Without one, the entry is the zone's default. */
  gateId?: string;
  showWalkTimeBadge?: boolean;
  showZeroWaitBadge?: boolean;
  queueItem?: GateBadgeItem[];
  pickupItem?: GateBadgeItem[];
}

const BADGES_KEY = 'special_zone_gate_badges';
const [NEARBY_MINUTES, LONGEST_WALK_MINUTES] = [1, 5];

/** Operators write these lists by hand. */
const recordsIn = <T>(list: T[] | undefined) => (Array.isArray(list) ? list.filter(isObject) : []) as T[];

export function badgeEntriesOf(zoneId = ''): GateBadgeEntry[] {
  const text = remoteConfig.getText(BADGES_KEY);
  return recordsIn(safeJsonParse<Record<string, GateBadgeEntry[]> | null>(text, null, BADGES_KEY)?.[zoneId]);
}

/**
 * A gate's own entry wins over the default wherever either stands in the list, and one meant for
 * another gate is never returned. For gate B, [{ gateId: 'A' }, {}] gives the second.
 */
export const selectGateBadgeEntry = (entries: readonly GateBadgeEntry[], gateId?: string) =>
  entries.find(entry => !!gateId && entry.gateId === gateId) ?? entries.find(entry => !entry.gateId);

function walkTimeBadges(minutes: number | undefined, entry: GateBadgeEntry): GateBadgeItem[] {
  // A flag that is left out counts as shown; an explicit false hides the badge. So 1 minute gives
  // Nearby, 3 give MinWalk with ~3, and 6 give nothing.
  if (entry.showWalkTimeBadge === false || minutes === undefined || minutes > LONGEST_WALK_MINUTES) return [];
  const key = minutes <= NEARBY_MINUTES ? gateTexts.Nearby : gateTexts.MinWalk;
  return [{ text: getTranslationString(key, [`~${minutes}`]), variant: 'neutral' }];
}

export const buildPickupBadges = (minutes?: number, entry: GateBadgeEntry = {}): GateBadgeItem[] => [
  ...walkTimeBadges(minutes, entry),
  ...recordsIn(entry.pickupItem),
];

export const buildQueueBadges = (minutes?: number, entry: GateBadgeEntry = {}): GateBadgeItem[] => [
  ...walkTimeBadges(minutes, entry),
  ...(entry.showZeroWaitBadge === false
    ? []
    : [{ text: getTranslationString(gateTexts.ZeroWait), variant: 'success' }]),
  ...recordsIn(entry.queueItem),
];
