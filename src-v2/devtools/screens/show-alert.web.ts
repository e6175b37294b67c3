/**
 * Shows the browser's own alert, with title and text in one string.
 */
export const showAlert = (title: string, text: string) => globalThis.alert(`${title}\n\n${text}`);
