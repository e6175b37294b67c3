import { type AppName, appNames } from '@/app/session/app-names';

export type ByEdition<V> = Record<AppName, V>;

/** One value for all editions but a few. */
export const everyEdition = <V>(value: V, exceptions: Partial<ByEdition<V>> = {}): ByEdition<V> =>
  Object.fromEntries(appNames.map(name => [name, exceptions[name] ?? value])) as ByEdition<V>;
