/** A keyboard that is connected to a phone types only into a field. */
export const onTypedKey = (_: (key: string) => void) => () => {};
