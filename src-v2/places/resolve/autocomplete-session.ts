import { newId } from '@/platform/ids/new-id';

/** Which input a place is searched for in. */
export const AutocompleteField = { Pickup: 'pickup', Drop: 'drop' } as const;
export type AutocompleteField = (typeof AutocompleteField)[keyof typeof AutocompleteField];

/** The side of a trip that a place is for; without one it is a drop. */
export type ActiveInput = 'source' | 'destination';

export const autocompleteFieldForActiveInput = (input?: ActiveInput): AutocompleteField =>
  input === 'source' ? AutocompleteField.Pickup : AutocompleteField.Drop;

/** The maps provider counts the predictions of one token and the place chosen from them as one search. */
const tokens = new Map<AutocompleteField, string>();

export function startAutocompleteSession(field: AutocompleteField): string {
  const token = newId();
  tokens.set(field, token);
  return token;
}
export const getAutocompleteSessionToken = (field: AutocompleteField) =>
  tokens.get(field) || startAutocompleteSession(field);
export const resetAutocompleteSessionToken = (field: AutocompleteField) => void tokens.delete(field);
