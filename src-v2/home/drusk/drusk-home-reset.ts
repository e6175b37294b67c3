/** The transit home says here how it is put back: sheet raised, scrolled to its top; animated or at once. */
export const druskHomeResetRef: { current?: (isAnimated: boolean) => void } = {};
