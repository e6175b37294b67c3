/** A page can't open the browser's settings: the browser asks again itself once the rider has reset the answer. */
export const openAppSettings = () => {};
