import { type Decoder, decoder, fieldTexts, isObject, type JsonObject } from './decoder';

const scalar = <T>(read: (json: unknown) => T | undefined, kind: string): Decoder<T> =>
  decoder({ read, explain: () => `failed to decode ${kind}`, texts: fieldTexts.scalar });

/** Cuts a number toward zero and wraps it into 32 bits, as the backend's whole numbers are. */
const wholeNumber = (json: unknown): number | undefined => {
  if (typeof json === 'number') return json | 0;
  return typeof json === 'string' && /^[-+]?\d+$/.test(json) ? Number(json) | 0 : undefined;
};

export const text = scalar(json => (typeof json === 'string' ? json : undefined), 'string');
export const number = scalar(json => (typeof json === 'number' ? json : undefined), 'float');
export const boolean = scalar(json => (typeof json === 'boolean' ? json : undefined), 'bool');
export const int = scalar(wholeNumber, 'int');

const elements = <T>(read: (json: unknown) => T | undefined): Decoder<T[]> => {
  const readAll = (json: unknown): T[] | undefined => {
    if (!Array.isArray(json)) return undefined;
    const isAsItCame = json.every(item => read(item) === item);
    return isAsItCame ? json : json.map(read).filter(item => item !== undefined);
  };
  return decoder({ ...scalar(readAll, 'array'), read: readAll, isList: true });
};

/** Lists of plain values: elements of another kind are dropped. */
export const texts = elements(text.read);
export const ints = elements(wholeNumber);

/** An object whose members nobody has looked at yet. */
export const rawObject: Decoder<JsonObject> = scalar(json => (isObject(json) ? json : undefined), 'object');

/** Any JSON value as it came, null included. */
export const anyJson: Decoder<unknown> = scalar(json => json, 'json');

/** Any JSON value, kept as its JSON text. */
export const rawText = scalar(json => (json === undefined ? undefined : JSON.stringify(json)), 'json');

/** A text or a number that the backend names as a type of its own. */
export const alias = <T>(kind: Decoder<T>, reason: string): Decoder<T> =>
  decoder({ read: kind.read, explain: () => reason, texts: kind.texts });
