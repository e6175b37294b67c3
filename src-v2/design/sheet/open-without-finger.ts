import type BottomSheet from '@gorhom/bottom-sheet';
import type { RefObject } from 'react';

export type MovingSheet = RefObject<Pick<BottomSheet, 'snapToIndex'> | null>;

/**
 * Extra props for a sheet's scrolling content. Phones need none: with a screen reader on, their sheets have
 * one height.
 */
export const openWithoutFinger = (_sheet: MovingSheet, _lastIndex: number): object => ({});
