/** The phone has a face for every script, and takes it by itself where the app's own faces lack a letter. */
export const addScriptFonts = (_families: readonly string[]) => Promise.resolve();
