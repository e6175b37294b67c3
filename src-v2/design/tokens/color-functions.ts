/** A colour text as "#RRGGBB" or the like, with or without its "#"; the fallback where it is none. */
export function toHexColor(text: string | null | undefined, fallback?: string): string | undefined {
  const digits = text?.trim().replace(/^#/, '') ?? '';
  return /^(?:[\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})$/i.test(digits) ? `#${digits}` : fallback;
}

/** A "#RRGGBB" colour with an opacity between 0 and 1. */
export const withAlpha = (color: string, alpha: number) =>
  color.slice(0, 7) +
  Math.round(Math.min(1, Math.max(0, alpha)) * 255)
    .toString(16)
    .padStart(2, '0');
