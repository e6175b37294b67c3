/*
 * Turns a remote configuration text into the badges of a pickup option. The text is parsed into
 * lists by zone, one entry is chosen for a gate, and the two builders put its handwritten badges
 * after the built-in ones for walking and waiting. A missing zone gives an empty list, and without
 * an entry the built-in badges are still shown.
 */
import { isObject } from '@/api/codec/decoder';
import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { AnyTextKey } from '@/i18n/translate';
import { remoteConfig } from '@/platform/remote-config/remote-config';
import { gateTexts } from './gate-texts';

/** A badge of a pickup option. */
export interface OptionCardBadge {
  label: { textKey?: AnyTextKey; args?: readonly string[]; textWithoutTranslation?: string };
  variant?: string;
  leadingIconUrl?: string;
  emphasis?: string;
  testID?: string;
}

/** A badge as operators write it. */
interface GateBadgeItem {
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

/**
 * The text is read and parsed at each call. The list may hold items that are not objects, which
 * are dropped.
 */
export function badgeEntriesOf(zoneId = ''): GateBadgeEntry[] {
  const text = remoteConfig.getText(BADGES_KEY);
  return recordsIn(safeJsonParse<Record<string, GateBadgeEntry[]> | null>(text, null, BADGES_KEY)?.[zoneId]);
}

/**
 * A gate's own entry wins over the default wherever the two stand in the list, and among equals
 * the first wins. An empty `gateId` counts as none and can only get the default.
 */
export const selectGateBadgeEntry = (entries: readonly GateBadgeEntry[], gateId?: string) =>
  entries.find(entry => !!gateId && entry.gateId === gateId) ?? entries.find(entry => !entry.gateId);

const ZERO_WAIT_BADGE: OptionCardBadge = { label: { textKey: gateTexts.ZeroWait }, variant: 'success' };

function buildWalkTimeBadge(minutes?: number): OptionCardBadge | undefined {
  // 0 is a known time, hence the comparison with `undefined`: 0 and 1 read as nearby, 4 gives
  // `~4`, 5 still gets a badge and 6 gets none.
  if (minutes === undefined || minutes > LONGEST_WALK_MINUTES) return undefined;
  const label =
    minutes <= NEARBY_MINUTES
      ? { textKey: gateTexts.Nearby }
      : { textKey: gateTexts.MinWalk, args: [`~${minutes}`] };
  return { label, variant: 'neutral' };
}

const toOptionCardBadge = ({ text, emphasisText, ...look }: GateBadgeItem): OptionCardBadge => ({
  ...look,
  label: { textWithoutTranslation: text },
  emphasis: emphasisText,
});

export const buildPickupBadges = (minutes?: number, entry: GateBadgeEntry = {}) =>
  [
    entry.showWalkTimeBadge !== false && buildWalkTimeBadge(minutes),
    ...recordsIn(entry.pickupItem).map(toOptionCardBadge),
  ].filter(badge => !!badge);

/**
 * Only an explicit `false` hides a built-in badge. With 3 minutes and no entry the result is the
 * walk badge `~3`, then the one for no waiting.
 */
export const buildQueueBadges = (minutes?: number, entry: GateBadgeEntry = {}) =>
  [
    entry.showWalkTimeBadge !== false && buildWalkTimeBadge(minutes),
    entry.showZeroWaitBadge !== false && ZERO_WAIT_BADGE,
    ...recordsIn(entry.queueItem).map(toOptionCardBadge),
  ].filter(badge => !!badge);

/** What an option is, with its gate on a line of its own. */
export const buildAreaSubtitle = (textKey: AnyTextKey, area?: string) => ({
  textKey,
  args: [area ? `\n(${area})` : ''],
});
