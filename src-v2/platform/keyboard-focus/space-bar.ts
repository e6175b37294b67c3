/** Phones have no space bar to press with. */
export const letSpaceBarPress = () => undefined;
