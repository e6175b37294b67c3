/** Most controls log their press under their test id. */
export const named = (id: string) => ({ testID: id, eventName: id });
