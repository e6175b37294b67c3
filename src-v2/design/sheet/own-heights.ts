import { createContext } from 'react';

/**
 * Lets the contents of a sheet say how high it stands, without its handle: one height, or two to be pulled between.
 * Nothing takes that back.
 */
export const OwnHeightsContext = createContext<(heights?: readonly number[]) => void>(() => {});
