import { createContext, use } from 'react';

export const SheetHeightContext = createContext<(height: number) => void>(() => {});

/** Gives the contents of a stage a way to say how high they are, for stages whose snap points depend on it. */
export const useReportSheetHeight = () => use(SheetHeightContext);
