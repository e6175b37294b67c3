/** A page comes from no store. */
export const appUpdate = { check: async () => {}, complete: async () => {} };
