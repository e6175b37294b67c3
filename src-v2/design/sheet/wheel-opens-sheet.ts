import type BottomSheet from '@gorhom/bottom-sheet';
import type { RefObject } from 'react';

/** For the scrolled content of a sheet. Phones have no mouse wheel. */
export const wheelOpensSheet = (_sheet: RefObject<BottomSheet | null>, _lastIndex: number): object => ({});
