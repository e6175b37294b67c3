export const DEFAULT_API_TIMEOUT_MS = 30_000;
const MIN_API_TIMEOUT_MS = 10_000;

/** A configured time limit, or the fallback when it is no number or too short to work with. */
export const resolveApiTimeoutMs = (value: unknown, fallback = DEFAULT_API_TIMEOUT_MS): number =>
  typeof value === 'number' && Number.isFinite(value) && value >= MIN_API_TIMEOUT_MS ? value : fallback;

const FUNDRAISING_REQUEST_TIMEOUT_MS = 20_000;
const FUNDRAISING_DEFAULT_RETRIES = 2;
const FUNDRAISING_MAX_RETRIES = 5;

const retries = (value: unknown) =>
  Number.isInteger(value) && (value as number) >= 0 && (value as number) <= FUNDRAISING_MAX_RETRIES
    ? (value as number)
    : FUNDRAISING_DEFAULT_RETRIES;

/** How calls for ride fundraising are limited and retried, from an edition's constants. */
export function resolveFundraisingRequestPolicy(constants: { fundraising?: unknown } | null | undefined) {
  const given = constants?.fundraising;
  const policy = (typeof given === 'object' ? given : null) as Record<string, unknown> | null;
  return {
    timeoutMs: resolveApiTimeoutMs(policy?.timeoutMs, FUNDRAISING_REQUEST_TIMEOUT_MS),
    goalsRetries: retries(policy?.goalsRetries),
    tipIntentRetries: retries(policy?.tipIntentRetries),
  };
}
