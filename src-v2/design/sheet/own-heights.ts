import { createContext } from 'react';

/**
 * Lets the contents of a sheet set its height, not counting the handle: one height, or two between which the
 * rider can pull the sheet. Called with nothing, it gives the sheet its usual heights back.
 */
export const OwnHeightsContext = createContext<(heights?: readonly number[]) => void>(() => {});
