import { createContext, use } from 'react';
import type { TextKey } from './english';
import { getHeldLanguage, getHeldTexts, NO_TRANSLATION, textOf } from './held-texts';
import { isolated, isRightToLeft } from './right-to-left';
import { renderArg, type TranslationArg } from './translation-args';

/** A key of the English table, or the one that shows the caller's own text. */
export type AnyTextKey = TextKey | typeof NO_TRANSLATION;

/**
 * A key that configuration or the backend names, which no type can check. An unknown one is shown as it is.
 */
export const outsideTextKey = (name: string) => name as TextKey;

/**
 * The text to show for a key, its numbered placeholders filled. Without a key it is the caller's own text.
 */
export function getTranslationString(
  key?: AnyTextKey | null,
  args?: readonly TranslationArg[],
  fallback?: unknown,
) {
  if (!key || key === NO_TRANSLATION)
    return fallback === undefined || fallback === null ? '' : String(fallback);
  const text = textOf(key);
  if (!args || args.length === 0) return text;
  const finish = isRightToLeft(getHeldLanguage()) ? isolated : String;
  return text.replace(/\{(\d+)\}/g, (placeholder, digits) => {
    const index = Number(digits);
    return index < args.length ? finish(renderArg(args[index])) : placeholder;
  });
}

/** The language of the texts in use. Changing it renders every text anew, without a subscription for each. */
export const CurrentLanguage = createContext('');

export function useGlimraTranslation(
  key?: AnyTextKey | null,
  args?: readonly TranslationArg[],
  fallback?: unknown,
) {
  use(CurrentLanguage);
  return getTranslationString(key, args, fallback);
}

type Translate = (key: AnyTextKey, args?: readonly TranslationArg[]) => string;

const translators = new Map<string, Translate>();

/**
 * One function for each language. A new function tells React's compiler to compute a component's texts
 * again.
 */
function translatorFor(language: string): Translate {
  const translate = translators.get(language) ?? ((key, args) => getTranslationString(key, args));
  translators.set(language, translate);
  return translate;
}

/** For texts in properties, such as labels for screen readers: `accessibilityLabel={t('Close')}`. */
export const useTranslate = () => translatorFor(use(CurrentLanguage));

/** What `make` puts together from texts, made anew when the language changes. */
export function useTextFrom<Made>(make: () => Made): Made {
  use(CurrentLanguage);
  return make();
}

const isInternal = (name: string) => name.startsWith('__') || name.startsWith('$$');

const view = new Proxy<Record<string, string | undefined>>(
  {},
  {
    get: (_, name) => (typeof name !== 'string' || isInternal(name) ? undefined : textOf(name)),
    has: (_, name) => typeof name === 'string' && Object.hasOwn(getHeldTexts(), name),
    set: () => false,
  },
);

/** All texts in use, to be read by key. @public No screen reads texts this way. */
export const getGlimraStrings = () => view;
