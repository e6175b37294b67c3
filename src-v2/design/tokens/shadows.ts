/** Lifts a sheet from the map or the screen behind it. */
export const sheetShadow = { boxShadow: '0 -4px 24px rgba(20, 23, 31, 0.10)' };

/** Lifts the buttons and pills that float over the map. */
export const floatingShadow = { boxShadow: '0 2px 10px rgba(20, 23, 31, 0.16)' };
