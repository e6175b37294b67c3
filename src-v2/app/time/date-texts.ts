/**
 * Builds zero-padded texts for clocks and dates; longer numbers stay uncut.
 */
export const twoDigits = (value: number) => String(value).padStart(2, '0');

/** Now, as "2026-03-05T08:07:06+00:00". */
export const getUtcTimestamp = () => `${new Date().toISOString().slice(0, 19)}+00:00`;
