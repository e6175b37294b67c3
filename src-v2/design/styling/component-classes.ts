/*
 * Builds a table of class names and style objects from the design tokens of one flavour. Shared
 * pieces are made first, and each class spreads those it needs, a later spread winning over an
 * earlier one. Where a token is missing, its key stays in the style with the value undefined; the
 * utility classes filter such keys out.
 */
import type { DesignTokens } from '../tokens/design-tokens';

/** "16px" as a number; unset where the token is missing. */
const length = (token: string | undefined) => token && Number.parseFloat(token);

const row = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' };

/**
 * The looks of controls as utility classes, made of a flavour's tokens: a button's
 * is "button-", its type and size.
 */
export function componentClasses(tokens: Partial<DesignTokens> = {}) {
  const { corner, height, spacing, gap } = tokens;
  // Each optional step matters here, since a flavour may have no tokens at all and the call must
  // still return every class.
  const { primary, secondary } = tokens.default ?? {};
  const inPrimary = { backgroundColor: primary?.default };
  const inSecondary = { backgroundColor: secondary?.default };
  const inWhite = { backgroundColor: '#FFFFFF' };
  const outline = { borderWidth: 1, borderColor: secondary?.outline.default };

  const mediumCorner = { borderRadius: length(corner?.md) };
  // Also the base of the large buttons, so a change to its height or padding reaches them too.
  const link = { ...row, height: length(height?.md), paddingHorizontal: length(spacing?.[3]) };
  const large = { ...link, ...mediumCorner };
  // Centring itself keeps the control as wide as its content in a column, where it would otherwise
  // be stretched.
  const medium = {
    ...row,
    alignSelf: 'center',
    height: length(height?.sm),
    borderRadius: length(corner?.lg),
    paddingHorizontal: length(gap?.spacing[12]),
  };
  const textArea = {
    ...inSecondary,
    ...outline,
    ...mediumCorner,
    gap: 8,
    paddingHorizontal: length(spacing?.[8]),
  };
  const bubble = {
    ...mediumCorner,
    paddingHorizontal: length(spacing?.[16]),
    paddingVertical: length(spacing?.[8]),
  };

  // The order inside an entry counts: "tag-secondary-md" names its radius and height after the
  // medium look, or it would get that look's smaller height token. An inverse class is its
  // counterpart without the outline, and the tests hold the medium secondary button to that.
  return {
    'button-primary-lg': { ...large, ...inPrimary },
    'button-primary-md': { ...medium, ...inPrimary },
    'button-secondary-lg': { ...large, ...inSecondary, ...outline },
    'button-secondary-md': { ...medium, ...inSecondary, ...outline },
    'button-secondary-inverse-lg': { ...large, ...inSecondary },
    'button-secondary-inverse-md': { ...medium, ...inSecondary },
    'button-secondary-xl': {
      ...mediumCorner,
      ...outline,
      paddingHorizontal: length(spacing?.[16]),
      paddingVertical: length(spacing?.[12]),
    },
    'button-link-lg': link,
    'button-secondary-danger-lg': { ...large, ...inSecondary },

    'tag-primary-md': { ...medium, ...inPrimary },
    'tag-secondary-md': { ...medium, ...inWhite, ...outline, borderRadius: 24, height: length(height?.md) },
    'tag-secondary-inverse-md': { ...medium, ...inWhite },
    'tag-secondary-dark-md': { ...medium, ...inWhite, ...outline },

    'input-secondary': {
      ...row,
      ...outline,
      ...mediumCorner,
      gap: 8,
      height: length(height?.md),
      paddingHorizontal: length(spacing?.[16]),
    },
    'text-area-secondary': { ...textArea, height: 100 },
    'text-area-primary': { ...textArea, height: 80 },

    'chat-send': { ...bubble, alignSelf: 'flex-end', backgroundColor: '#C1DCFF' },
    'chat-receive': { ...bubble, alignSelf: 'flex-start', backgroundColor: '#F1F2F7' },
  };
}
