// The service's answers are outside input: whatever has the wrong shape counts as absent.

export const fieldsOf = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) ? { ...value } : {};

export const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

export const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

export const textsOf = (value: unknown) => listOf(value).filter(entry => typeof entry === 'string');

export const textEntriesOf = (value: unknown) =>
  Object.entries(fieldsOf(value)).filter((entry): entry is [string, string] => !!textOf(entry[1]));
