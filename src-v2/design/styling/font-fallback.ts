/** The phone has a fitting face of its own for what isn't loaded yet. */
export const fontFallback = '';
