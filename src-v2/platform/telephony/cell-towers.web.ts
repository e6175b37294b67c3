import type { CellTower } from '../host/native-host';

/** Browsers don't tell. */
export const readCellTowers = async (): Promise<CellTower[] | undefined> => undefined;
