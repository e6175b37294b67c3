/** Phones keep the focus by themselves when a screen opens or closes. */
export const followFocus = (_onScreenChange: (look: () => void) => () => void) => () => {};
