import type { ReactElement } from 'react';

/** In a browser the page says which drags scroll a list. */
export const ScrollingPart = ({ children }: { children: ReactElement }) => children;
