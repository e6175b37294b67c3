/** A page can't open the browser's settings: the rider finds them beside the address. */
export const openAppSettings = async (): Promise<void> => {};

export const canOpenAppSettings = false;
