import type { CellTower } from './cell-towers';

/** Browsers don't tell. */
export const readCellTowers = async (): Promise<CellTower[] | undefined> => undefined;
