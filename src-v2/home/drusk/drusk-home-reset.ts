/** The transit home says here how it is put back: sheet raised, scrolled to its top; animated or at once. */
export const druskHomeResetRef: { current?: (isAnimated: boolean) => void } = {};

/** Scrolls the raised sheet. The function gets how far it is scrolled, and returns how far it should be. */
export const druskHomeScrollRef: { current?: (wanted: (scrolled: number) => number) => void } = {};
