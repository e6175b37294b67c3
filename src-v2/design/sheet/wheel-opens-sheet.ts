import type BottomSheet from '@gorhom/bottom-sheet';
import type { RefObject } from 'react';

export type MovingSheet = RefObject<Pick<BottomSheet, 'snapToIndex'> | null>;

/** For the scrolled content of a sheet. Phones have no mouse wheel. */
export const wheelOpensSheet = (_sheet: MovingSheet, _lastIndex: number): object => ({});
