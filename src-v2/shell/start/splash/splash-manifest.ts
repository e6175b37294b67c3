import { safeJsonParse } from '@/app/log/safe-json-parse';
import type { SplashConfig } from '@/config/remote-defaults/screens/onboarding';
import { shortHash } from '@/platform/ids/short-hash';

/** What the launch screen shows and how. */
export interface SplashManifest {
  /** The media file's name, in the manifest's folder. */
  file: string;
  type: 'video' | 'lottie';
  /** Milliseconds since the epoch; null for no end. */
  expiresAt: number | null;
  fit: 'cover' | 'contain' | 'fill';
  backgroundColor: string;
  showAppLogo: boolean;
}

const resolveFit = (fit: unknown) => (fit === 'contain' || fit === 'fill' ? fit : 'cover');

function resolveColor(color: unknown): string {
  const text = typeof color === 'string' ? color.trim() : '';
  return /^#([\da-f]{6}|[\da-f]{8})$/i.test(text) ? text : '#000000';
}

const pathOf = (url: string) => (url.split('?')[0]?.split('#')[0] ?? '').toLowerCase();

function inferTypeFromUrl(url: string): SplashManifest['type'] | undefined {
  const path = pathOf(url);
  if (path.endsWith('.mp4')) return 'video';
  return /\.(json|lottie)$/.test(path) ? 'lottie' : undefined;
}

/** The same address always gives the same name, so that media are not loaded twice. */
function blobNameFor(url: string, type: SplashManifest['type']): string {
  const lottieForm = pathOf(url).endsWith('.lottie') ? 'lottie' : 'json';
  return `splash_${shortHash(url).toString(16)}.${type === 'video' ? 'mp4' : lottieForm}`;
}
export const isMediaName = (name: string) => /^splash_[\da-f]+\.(mp4|json|lottie)$/.test(name);

/** "2030-01-01 10:00" in milliseconds. A time without a zone is India's. */
function istToEpochMillis(text: string): number | undefined {
  const iso = text
    .trim()
    .replace(' ', 'T')
    .replace(/([+-]\d{2})(\d{2})$/, '$1:$2');
  const hasZone = /(z|[+-]\d{2}:\d{2})$/i.test(iso);
  const millis = Date.parse(hasZone ? iso : `${iso}+05:30`);
  return Number.isNaN(millis) ? undefined : millis;
}

/** The manifest for a city's configuration; nothing when the configuration makes no sense. */
export function manifestFor(config: SplashConfig): SplashManifest | undefined {
  const type = inferTypeFromUrl(config.url) ?? config.type;
  const expiresAt = config.expiresAt ? istToEpochMillis(config.expiresAt) : null;
  if (!/^https?:\/\//i.test(config.url) || expiresAt === undefined) return undefined;
  if (type !== 'video' && type !== 'lottie') return undefined;
  return {
    file: blobNameFor(config.url, type),
    type,
    expiresAt,
    fit: resolveFit(config.fit),
    backgroundColor: resolveColor(config.backgroundColor),
    showAppLogo: String(config.showAppLogo) === 'true',
  };
}

/** A stored manifest, its fields put right. */
export function parseManifest(text: string | undefined): SplashManifest | null {
  const stored = safeJsonParse<Partial<SplashManifest> | null>(text, null, 'splashManifest');
  if (typeof stored?.file !== 'string' || (stored.type !== 'lottie' && stored.type !== 'video')) return null;
  return {
    file: stored.file,
    type: stored.type,
    expiresAt: typeof stored.expiresAt === 'number' ? stored.expiresAt : null,
    fit: resolveFit(stored.fit),
    backgroundColor: resolveColor(stored.backgroundColor),
    showAppLogo: stored.showAppLogo === true,
  };
}
