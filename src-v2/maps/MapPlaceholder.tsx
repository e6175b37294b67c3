/** The phone's map is there as soon as its screen. */
export const MapPlaceholder = () => null;
