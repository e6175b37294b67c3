/** A control's test id, which names its click event, too. */
export const named = (id: string) => ({ testID: id, eventName: id });
