/** Milliseconds, or null for "never expires". */
type TimeToLive = number | null;

interface Entry {
  value: unknown;
  expiresAt: number;
}

interface Options {
  defaultTTL?: TimeToLive;
  /** How often expired entries are swept out; 0 leaves them until they are read. */
  cleanupInterval?: number | null;
}

/** What `ttl` answers in place of a time. */
const NEVER_EXPIRES = -1;
const MISSING = -2;

const expiryIn = (ttl: TimeToLive) => (ttl === null ? Number.POSITIVE_INFINITY : Date.now() + ttl);

/**
 * Values that expire, kept until the app ends. Readers get the very value that was
 * stored and must not change it.
 */
export class InMemoryCache {
  private readonly entries = new Map<string, Entry>();
  private readonly defaultTTL: TimeToLive;

  constructor({ defaultTTL, cleanupInterval }: Options = {}) {
    this.defaultTTL = defaultTTL || null;
    if (cleanupInterval === 0) return;
    const sweep: unknown = setInterval(() => this.cleanup(), cleanupInterval ?? 60_000);
    // Under Node (tests, benchmarks) the timer would keep the process from ending.
    (sweep as { unref?: () => void }).unref?.();
  }

  set(key: string, value: unknown, ttl: TimeToLive = this.defaultTTL) {
    this.entries.set(key, { value, expiresAt: expiryIn(ttl) });
  }

  get<T>(key: string): T | undefined {
    return this.living(key)?.value as T | undefined;
  }

  has(key: string) {
    return this.living(key) !== undefined;
  }

  delete(key: string) {
    return this.entries.delete(key);
  }

  /** Gives an entry a new lifetime, also one that has expired but is still stored. */
  expire(key: string, ttl: TimeToLive) {
    const entry = this.entries.get(key);
    if (entry) entry.expiresAt = expiryIn(ttl);
    return entry !== undefined;
  }

  /** The milliseconds that an entry has left. */
  ttl(key: string) {
    const left = (this.entries.get(key)?.expiresAt ?? 0) - Date.now();
    if (left > 0) return Number.isFinite(left) ? left : NEVER_EXPIRES;
    this.entries.delete(key);
    return MISSING;
  }

  clear() {
    this.entries.clear();
  }

  keys() {
    return [...this.entries.keys()];
  }

  size() {
    return this.entries.size;
  }

  /** Removes what has expired and tells how many entries that were. */
  cleanup() {
    return this.keys().filter(key => !this.living(key)).length;
  }

  mset(pairs: readonly (readonly [string, unknown])[], ttl?: TimeToLive) {
    for (const [key, value] of pairs) this.set(key, value, ttl);
  }

  mget<T>(keys: readonly string[]) {
    return keys.map(key => this.get<T>(key));
  }

  private living(key: string) {
    const entry = this.entries.get(key);
    if (!entry || Date.now() <= entry.expiresAt) return entry;
    this.entries.delete(key);
    return undefined;
  }
}

export const globalCache = new InMemoryCache({ defaultTTL: 300_000, cleanupInterval: 60_000 });
