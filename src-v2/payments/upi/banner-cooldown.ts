const FALLBACK_IN_APP_UPI_BANNER_COOLDOWN_DAYS = 7;
const DAY_MS = 86_400_000;

const resolveInAppUpiBannerCooldownDays = (days?: number) =>
  days !== undefined && Number.isFinite(days) && days > 0 ? days : FALLBACK_IN_APP_UPI_BANNER_COOLDOWN_DAYS;

/**
 * Whether a closed banner still stays away. A dismissal in the near future
 * counts too: the clock was set back.
 */
export const isInAppUpiBannerSnoozed = (dismissedAt: number | null, now: number, days?: number) =>
  dismissedAt !== null && Math.abs(now - dismissedAt) < resolveInAppUpiBannerCooldownDays(days) * DAY_MS;
