import { fieldsOf } from '@/api/codec/decoder';
import { dispatch } from '@/app/store/store';
import { decodeJwtExpirationMs, decodeJwtIssuedAtMs } from '@/platform/accounts/token-claims';
import { fundraisingApi } from './fundraising-endpoints';

/** A token is renewed a little before it ends. */
const CONTRIBUTOR_TOKEN_REFRESH_SKEW_MS = 60_000;
const CONTRIBUTOR_TOKEN_FALLBACK_TTL_MS = 900_000;
const ENABLED_CONTRIBUTOR_STATUS = 'ENABLED';

/** How long a token is good for. Its own times may be missing, and the device's clock may be wrong. */
const contributorTokenTtlMs = (issuedAtMs?: number, expiresAtMs?: number) =>
  issuedAtMs !== undefined && expiresAtMs !== undefined && expiresAtMs > issuedAtMs
    ? expiresAtMs - issuedAtMs
    : CONTRIBUTOR_TOKEN_FALLBACK_TTL_MS;

export const isContributorTokenStale = (mintedAtMs: number, ttlMs: number, now: number) =>
  now - mintedAtMs >= ttlMs - CONTRIBUTOR_TOKEN_REFRESH_SKEW_MS;

/** A token with the time from which its lifetime counts. */
export const mintedNow = (contributorToken: string) => ({
  contributorToken,
  mintedAtMs: Date.now(),
  ttlMs: contributorTokenTtlMs(
    decodeJwtIssuedAtMs(contributorToken),
    decodeJwtExpirationMs(contributorToken),
  ),
});

type Mint = { token: string } | { refusal: 'empty token' | `status ${string}` };

/** Asks the backend for the right to contribute on a ride. */
export async function mintToken(rideId: string, timeoutMs: number): Promise<Mint> {
  const { suveloContributorToken } = fundraisingApi.endpoints;
  const request = suveloContributorToken.initiate({ rideId, timeoutMs }, { track: false });
  const { contributor_token: token, status } = fieldsOf(await dispatch(request).unwrap());
  if (typeof token !== 'string' || !token) return { refusal: 'empty token' };
  return status === ENABLED_CONTRIBUTOR_STATUS ? { token } : { refusal: `status ${status}` };
}
