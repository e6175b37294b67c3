import type BottomSheet from '@gorhom/bottom-sheet';
import type { RefObject } from 'react';

export type MovingSheet = RefObject<Pick<BottomSheet, 'snapToIndex'> | null>;

/** For the scrolled content of a sheet. On phones a sheet has one height for those who don't drag. */
export const openWithoutFinger = (_sheet: MovingSheet, _lastIndex: number): object => ({});
