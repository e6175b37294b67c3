import { definedText } from './define-texts';
import { defaultTranslation } from './english';

/** The key that shows a caller's own text unchanged. */
export const NO_TRANSLATION = 'NO_NEED_TRANSLATION_PLACEHOLDER';

type Texts = Readonly<Record<string, string>>;

let held: Texts = {};
let heldLanguage = '';

export const getHeldTexts = () => held;
export const getHeldLanguage = () => heldLanguage;

/** Takes the texts of a language into use. Texts on screen change when `CurrentLanguage` does. */
export function holdTexts(language: string, texts: Texts) {
  held = texts;
  heldLanguage = language;
}

const english: Texts = defaultTranslation;
const ownText = (texts: Texts, key: string) => (Object.hasOwn(texts, key) ? texts[key] : undefined);

/** The text of a key: in the rider's language, else in English, else the key itself. */
export const textOf = (key: string): string =>
  (ownText(held, key) ?? ownText(english, key) ?? definedText(key) ?? key).replaceAll('\\n', '\n');
