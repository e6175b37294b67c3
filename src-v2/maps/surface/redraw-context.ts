import { createContext } from 'react';

/**
 * Has the map look again at the marker around, for what shows later than the rest
 * of it, such as a loaded picture.
 */
export const RedrawContext = createContext(() => {});
