const FROM_THE_RIGHT = '\u200F';
const ISOLATE = '\u2068';
const END_OF_ISOLATE = '\u2069';
const BEGINS_IN_ARABIC = /^[^A-Za-z]*[\u0600-\u06FF]/;

export const isRightToLeft = (language: string) => language === 'ARABIC';

/** Keeps a number or a foreign name in its own order among Arabic words. */
export const isolated = (text: string) => ISOLATE + text + END_OF_ISOLATE;

/**
 * A text for other apps, which take an invisible mark after a link or a code for a part of
 * it: the link would lead nowhere.
 */
export const withoutIsolates = (text: string) => text.replaceAll(ISOLATE, '').replaceAll(END_OF_ISOLATE, '');

/**
 * The invisible marks before and after a text, or around all its pieces, that make it begin at the right of
 * an Arabic screen.
 */
export const marksAround = (text: string) =>
  !text || BEGINS_IN_ARABIC.test(text) ? ['', ''] : [FROM_THE_RIGHT + ISOLATE, END_OF_ISOLATE];

export const isLatin = (text: string) => /[A-Za-z]/.test(text) && !/[\u0600-\u06FF]/.test(text);
