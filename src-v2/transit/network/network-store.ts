import { storedNetwork } from './stored-network';

/** Where the device keeps the city's network. Once `opened` has resolved, `read` knows what is there. */
export const networkStore = { ...storedNetwork, opened: Promise.resolve() };
