/** Browsers never say whether a screen reader is on. */
export const watchScreenReader = (_tell: (isOn: boolean) => void) => () => {};
