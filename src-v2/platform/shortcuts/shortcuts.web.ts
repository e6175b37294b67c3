/** A page has no icon with a menu; its shortcuts are links. */
export const shortcuts = { offer: async () => {}, takePending: () => undefined };
