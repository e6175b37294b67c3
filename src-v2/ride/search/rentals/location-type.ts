/** Which place an input edits. */
export const LocationType = { Source: 'source', Destination: 'destination', Stop: 'stop' } as const;
export type LocationType = (typeof LocationType)[keyof typeof LocationType];
