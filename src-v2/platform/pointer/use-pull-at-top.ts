import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** Gestures around a list see all touches on a phone. */
export function usePullAtTop(_list: RefObject<ScrollView | null>, _isScrollable: boolean) {}
