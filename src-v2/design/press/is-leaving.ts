import { createContext } from 'react';

/** Whether the sheet or modal around a control has just been sent away. Presses don't count then. */
export const IsLeavingContext = createContext<() => boolean>(() => false);
