import suggestionsDefinitions from './reply-texts.json';

/** A quick reply travels as its id, and each side's app shows it in that side's language. */
export type SuggestionId = keyof typeof suggestionsDefinitions;

export const isQuickReply = (message: string): message is SuggestionId =>
  Object.hasOwn(suggestionsDefinitions, message);

/** The text of a quick reply; nothing for a message that was typed. */
export function getSuggestionText(message: string, locale: string): string | undefined {
  if (!isQuickReply(message)) return undefined;
  const byLocale: Record<string, string> = suggestionsDefinitions[message];
  return byLocale[locale] ?? byLocale.en_us;
}
