/** A page only ever opens the dialer, which needs no permission. */
export const callPermission = { request: async () => true };
