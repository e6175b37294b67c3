import { use } from 'react';
import { SheetContext } from './sheet-context';

/** Gives the contents of a stage a way to say how high they are, for stages whose snap points depend on it. */
export const useReportSheetHeight = () => use(SheetContext).reportHeight;
