/** Only the browser has an address. */
export const takeStoryOfAddress = (): string | undefined => undefined;
