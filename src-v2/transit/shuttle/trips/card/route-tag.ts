import type { AppConfig } from '@/config/editions/app-config';

type Badges = AppConfig['flowConfig']['shuttleRouteTagBadges'];

export interface RouteTagBadge {
  /** In upper case. */
  label: string;
  /** Spoken before the trip. */
  a11yLabel: string;
  icon?: string;
}

/** "Metro_feeder" as "Metro feeder" */
const routeTagToWords = (tag: string) => tag.split('_').filter(Boolean).join(' ');

/** What a route's tag says on its trips, where the edition marks such routes. */
export function resolveRouteTagBadge(
  tag: string | undefined,
  badges: Partial<Badges> | undefined,
): RouteTagBadge | undefined {
  const badge = tag && badges && Object.hasOwn(badges, tag) ? badges[tag] : undefined;
  if (!tag || !badge?.enabled) return undefined;
  const a11yLabel = badge.label?.trim() || routeTagToWords(tag).toLowerCase();
  return a11yLabel ? { label: a11yLabel.toUpperCase(), a11yLabel, icon: badge.icon || undefined } : undefined;
}
