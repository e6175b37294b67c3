import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** A finger scrolls by itself. */
export function useMouseScroll(_row: RefObject<ScrollView | null>) {}
