/*
 * Turns a table of action names and field names into reducers for a slice. The mapped type ties
 * each payload to the type of its field, which the untyped construction below can't check.
 */
import type { Draft, PayloadAction } from '@reduxjs/toolkit';

type Setters<State, Table extends Record<string, keyof State>> = {
  [Name in keyof Table]: (state: Draft<State>, action: PayloadAction<State[Table[Name]]>) => void;
};

/** Reducers that only store their payload: `fieldSetters<State>()({ setAppName: 'appName' })`. */
export const fieldSetters =
  <State>() =>
  <const Table extends Record<string, keyof State & string>>(table: Table) =>
    Object.fromEntries(
      Object.entries(table).map(([name, field]) => [
        name,
        (state: Record<string, unknown>, { payload }: PayloadAction<unknown>) => {
          // On an Immer draft this assignment yields a new state.
          state[field] = payload;
        },
      ]),
    ) as unknown as Setters<State, Table>;
