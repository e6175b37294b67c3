import {
  type ActionCreatorWithPayload,
  type ActionReducerMapBuilder,
  createAction,
  createReducer,
} from '@reduxjs/toolkit';

export type Records<R> = Record<string, R>;
export type Id = string | null | undefined;

// biome-ignore lint/suspicious/noExplicitAny: each change has a payload of its own
type Changes<R> = Record<string, (record: R, payload: any) => void>;
type ActionsOf<C> = {
  [Name in keyof C]: C[Name] extends (record: never, payload: infer P) => void
    ? ActionCreatorWithPayload<{ id: Id; payload: P }>
    : never;
};

interface Declared<Name extends string, R, C> {
  name: Name;
  /** Makes a record in which nothing has been set yet. */
  blank: () => R;
  changes: C;
  extraReducers?: (builder: ActionReducerMapBuilder<Records<R>>) => void;
}

/**
 * Changes the record under `id`. One that is new is only made when something is set in it: a screen that
 * tidies up after a logout must not bring back the id of its ride.
 */
export function changeRecord<R>(records: Records<R>, id: Id, blank: () => R, change: (record: R) => void) {
  if (!id) return;
  const record = records[id] ?? blank();
  change(record);
  if (records[id] || JSON.stringify(record) !== JSON.stringify(blank())) records[id] = record;
}

/**
 * For changes that do no more than store their payload: `const store =
 * storing<Rider>()`, then `store('name')`.
 */
export const storing =
  <R>() =>
  <Field extends keyof R>(field: Field) =>
  (record: R, payload: R[Field]) => {
    record[field] = payload;
  };

/**
 * A slice that keeps one record for each id: a rider, a search, a booking. Its actions take {id, payload},
 * and each entry of `changes` says what one of them does to the record.
 */
export function createKeyedSlice<Name extends string, R, C extends Changes<R>>(
  declared: Declared<Name, R, C>,
) {
  const { name, blank, changes, extraReducers } = declared;
  const entries = Object.entries(changes).map(
    ([action, change]) =>
      [action, createAction<{ id: Id; payload: unknown }>(`${name}/${action}`), change] as const,
  );
  const reducer = createReducer<Records<R>>({}, builder => {
    for (const [, action, change] of entries) {
      builder.addCase(action, (records, { payload: { id, payload } }) =>
        changeRecord(records as Records<R>, id, blank, record => change(record, payload)),
      );
    }
    extraReducers?.(builder);
  });
  const actions = Object.fromEntries(
    entries.map(([name, action]) => [name, action]),
  ) as unknown as ActionsOf<C>;
  return { name, reducerPath: name, reducer, actions, blank };
}
