const FROM_THE_RIGHT = '\u200F';
const ISOLATE = '\u2068';
const END_OF_ISOLATE = '\u2069';
const BEGINS_IN_ARABIC = /^[^A-Za-z]*[\u0600-\u06FF]/;

export const isRightToLeft = (language: string) => language === 'ARABIC';

/** A number or a foreign name keeps its own order among Arabic words. */
export const isolated = (text: string) => ISOLATE + text + END_OF_ISOLATE;

/** What stands around a text, or around all pieces of one, so that it begins where an Arabic screen's lines begin. */
export const marksAround = (text: string) =>
  !text || BEGINS_IN_ARABIC.test(text) ? ['', ''] : [FROM_THE_RIGHT + ISOLATE, END_OF_ISOLATE];

export const isLatin = (text: string) => /[A-Za-z]/.test(text) && !/[\u0600-\u06FF]/.test(text);
