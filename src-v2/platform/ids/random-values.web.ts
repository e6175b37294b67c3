/**
 * The browser fills the given array in place and returns that same array.
 */
export const getRandomValues = (bytes: Uint8Array<ArrayBuffer>) => crypto.getRandomValues(bytes);
