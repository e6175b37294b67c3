/** Phones read QR codes by themselves. */
export const prepareCodeDetector = async () => {};
