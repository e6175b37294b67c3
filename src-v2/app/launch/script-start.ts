/** When the scripts started. This module is the first to load, so that nothing precedes the stamp. */
export const jsEvalStartWallMs = Date.now();
