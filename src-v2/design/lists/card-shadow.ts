/** Lifts a white card a little from the screen. */
export const cardShadow = { boxShadow: '0 1px 6px rgba(20, 23, 31, 0.08)' };
