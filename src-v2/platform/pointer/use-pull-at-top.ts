import type { RefObject } from 'react';
import type { ScrollView } from 'react-native';

/** On a phone `ScrollingPart` lets gestures around a list go on. */
export function usePullAtTop(_list: RefObject<ScrollView | null>, _isScrollable: boolean) {}
