/**
 * Makes a list come to rest at one of its cards. `interval` is the length of a card with the gap after it.
 */
export const snappingList = (interval: number, _isHorizontal: boolean) => ({
  snapToInterval: interval,
  decelerationRate: 'fast' as const,
  disableIntervalMomentum: true,
  style: undefined,
});

/** The style of each card in such a list. Phones need none. */
export const snappingCard = undefined;
