import { isResolvedLottieUri } from '@/design/animations/resolve-animation';

/** The longest time for which the home screen waits to learn which greeting to play. */
export const GREETING_WAIT_CAP_MS = 1500;

/** How far the call for the rider's offers has got: a greeting may come with them. */
export type OffersState =
  { state: 'off' | 'pending' | 'failed' } | { state: 'settled'; greetingLottieUrl?: string };

/** The city's animation, fetched in an earlier run. */
export interface WelcomeCache {
  sourceUrl: string | null;
  localPath: string | null;
}

const usable = (address: string | null | undefined) =>
  address && isResolvedLottieUri(address.trim()) ? address.trim() : undefined;

/**
 * Chooses the greeting; nothing while it is worth waiting. The offers' own goes before the
 * city's, of which a copy on the device goes before the one on the server. A choice without an
 * address means the app's own greeting.
 */
export function resolveGreetingSource(
  offers: OffersState,
  cityUrl: string | undefined,
  { sourceUrl, localPath }: WelcomeCache,
  isWaitOver: boolean,
): { uri?: string } | undefined {
  if (offers.state === 'pending' && !isWaitOver) return undefined;
  const ofOffers = offers.state === 'settled' ? usable(offers.greetingLottieUrl) : undefined;
  const isCopyCurrent = !!localPath && !!cityUrl && sourceUrl === cityUrl;
  const uri = ofOffers ?? (isCopyCurrent ? localPath : usable(cityUrl));
  return uri ? { uri } : {};
}
