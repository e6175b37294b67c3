/** With a capital letter at its start. */
export const capitalized = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);
