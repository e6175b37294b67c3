type Saving = 'saved' | 'vital';

interface Field<T> {
  initial: T;
  until: 'nextSearch' | 'sosEnds' | 'logout' | 'forGood';
  /** What is saved outlives a restart of the app; what is vital also a screen that keeps crashing. */
  saving?: Saving;
  /** Nothing changes it while a driver is looked for (`held-trip.ts`). */
  isHeld?: true;
}

/** Ends as soon as a search is given up or a new one begins. */
export const untilNextSearch = <T>(initial: T, saving?: 'saved'): Field<T> => ({
  initial,
  until: 'nextSearch',
  saving,
});

/**
 * Part of the trip that is put together: it ends with the search, and is held while a driver is looked for.
 */
export const ofTrip = <T>(initial: T): Field<T> => ({
  initial,
  until: 'nextSearch',
  saving: 'saved',
  isHeld: true,
});

/** Of one alarm: it ends once the rider is safe. */
export const untilSosEnds = <T>(initial: T, saving?: 'saved'): Field<T> => ({
  initial,
  until: 'sosEnds',
  saving,
});

/** The rider's. */
export const untilLogout = <T>(initial: T, saving?: Saving): Field<T> => ({
  initial,
  until: 'logout',
  saving,
});

/** The device's, whoever is signed in. */
export const forGood = <T>(initial: T, saving?: 'saved'): Field<T> => ({ initial, until: 'forGood', saving });

type Fields = Record<string, Field<unknown>>;
export type ValuesOf<F extends Fields> = { [Name in keyof F]: F[Name]['initial'] };

export const initialValues = <F extends Fields>(fields: F) =>
  Object.fromEntries(Object.entries(fields).map(([name, { initial }]) => [name, initial])) as ValuesOf<F>;

/** The names of the fields for which something holds. */
export const fieldsWith = <F extends Fields>(fields: F, holds: (field: Field<unknown>) => boolean) =>
  Object.keys(fields).filter(name => holds(fields[name] as Field<unknown>)) as (keyof F & string)[];

export const pick = <T extends object>(from: T, fields: readonly (keyof T)[]) =>
  Object.fromEntries(fields.map(field => [field, from[field]])) as Partial<T>;
