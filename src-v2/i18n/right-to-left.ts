const FROM_THE_RIGHT = '\u200F';
const ISOLATE = '\u2068';
const END_OF_ISOLATE = '\u2069';
const BEGINS_IN_ARABIC = /^[^A-Za-z]*[\u0600-\u06FF]/;

export const isRightToLeft = (language: string) => language === 'ARABIC';

/** A number or a foreign name keeps its own order among Arabic words. */
export const isolated = (text: string) => ISOLATE + text + END_OF_ISOLATE;

/** Standing alone, it also begins where the lines of an Arabic screen begin. */
export const fromTheRight = (text: string) =>
  !text || BEGINS_IN_ARABIC.test(text) ? text : FROM_THE_RIGHT + isolated(text);

export const isLatin = (text: string) => /[A-Za-z]/.test(text) && !/[\u0600-\u06FF]/.test(text);
