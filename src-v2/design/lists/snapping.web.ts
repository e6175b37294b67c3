import type { ViewStyle } from 'react-native';

/** Browsers ignore `snapToInterval`; there, scroll-snap styles do the same. */
export const snappingList = (_interval: number, isHorizontal: boolean) => ({
  style: { scrollSnapType: isHorizontal ? 'x mandatory' : 'y proximity' } as ViewStyle,
});

export const snappingCard = { scrollSnapAlign: 'start' } as ViewStyle;
