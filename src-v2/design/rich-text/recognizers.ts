// Each pattern finds its kind in a text; its tester says whether a piece is of that kind as a whole.
const hashtagRegex = /#\S+|\S+#(?=\s|$)/;
const hashtagRegexTester = /^(?:#\S+|\S+#)$/;

const mentionRegex = /(?<!\w)@\S+/;
const mentionRegexTester = /^@\S+$/;

const emailRegex = /[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,}/i;
const emailRegexTester = /^[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,}$/i;

const urlRegex = /https?:\/\/\S+|[a-z0-9@:%._~#=-]+\.[a-z0-9()]{2,6}\S*/i;
const urlRegexTester = /^(?:https?:\/\/\S+|[a-z0-9@:%._~#=-]+\.[a-z0-9()]{2,6}\S*)$/i;

/** In the order in which they are tried. */
export const recognizers = {
  hashtag: { option: 'hashtags', search: hashtagRegex, tester: hashtagRegexTester },
  mention: { option: 'mentions', search: mentionRegex, tester: mentionRegexTester },
  email: { option: 'emails', search: emailRegex, tester: emailRegexTester },
  link: { option: 'links', search: urlRegex, tester: urlRegexTester },
} as const;

export type PieceKind = keyof typeof recognizers;
export const pieceKinds = Object.keys(recognizers) as PieceKind[];
export type RecognizerOptions = { [Kind in PieceKind as (typeof recognizers)[Kind]['option']]?: boolean };
