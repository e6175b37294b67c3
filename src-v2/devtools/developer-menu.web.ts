/** The browser has the panel beside the phone instead. */
export const addToDeveloperMenu = () => {};
