import type { ViewStyle } from 'react-native';

/** Browsers ignore the phone's way, and have one of their own in the styles. */
export const snappingList = (_interval: number, isHorizontal: boolean) => ({
  style: { scrollSnapType: isHorizontal ? 'x mandatory' : 'y proximity' } as ViewStyle,
});

export const snappingCard = { scrollSnapAlign: 'start' } as ViewStyle;
