/** A browser can only vibrate. */
export const playSystemEffect = (_effect: string) => Promise.reject(new Error('There are no effects here.'));
