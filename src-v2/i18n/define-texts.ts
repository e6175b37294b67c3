declare const defined: unique symbol;

/** A key that came out of `defineTexts`: whoever holds one has loaded its English text too. */
export type DefinedTextKey = string & { readonly [defined]: true };

const english = new Map<string, string>();

export const definedText = (key: string) => english.get(key);
/** All texts of the features that have loaded, by key. @internal For the developer tools. */
export const definedTexts = (): ReadonlyMap<string, string> => english;

/**
 * Declares a feature's English texts and gives their keys: `<Text textKey={safetyTexts.CallPolice} />`. The
 * texts load with the first screen that imports them. Translations know a text by its key alone, so one key
 * has one wording throughout the app.
 */
export function defineTexts<Key extends string>(texts: Record<Key, string>) {
  const keys = Object.keys(texts) as Key[];
  for (const key of keys) english.set(key, texts[key]);
  return Object.fromEntries(keys.map(key => [key, key as string])) as Readonly<Record<Key, DefinedTextKey>>;
}
