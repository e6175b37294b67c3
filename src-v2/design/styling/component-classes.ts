import { colors } from '../tokens/colors';
import { designTokens as tokens } from '../tokens/design-tokens';

const { corner, height, spacing, gap } = tokens;
const { primary, secondary } = tokens.default;

const row = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' };
const outline = { borderWidth: 1, borderColor: secondary.outline.default };
const large = { ...row, height: height.md, borderRadius: corner.md, paddingHorizontal: spacing[16] };
const medium = {
  ...row,
  height: height.sm,
  borderRadius: corner.lg,
  paddingHorizontal: gap.spacing[12],
  alignSelf: 'center',
};
const tag = { ...row, alignSelf: 'center', padding: gap.spacing[12], paddingVertical: 0, height: height.sm };
const area = {
  backgroundColor: secondary.default,
  gap: 8,
  paddingHorizontal: spacing[8],
  borderRadius: corner.md,
  ...outline,
};
const bubble = {
  paddingHorizontal: spacing[16],
  paddingVertical: spacing[8],
  borderRadius: corner.md,
  alignSelf: 'flex-start',
};

/** The looks of controls as utility classes: a button's class is "button-", its type and its size. */
export const componentClasses = {
  'button-primary-lg': { ...large, backgroundColor: primary.default },
  'button-primary-md': { ...medium, backgroundColor: primary.default },
  'button-secondary-lg': { ...large, ...outline, backgroundColor: secondary.default },
  'button-secondary-md': { ...medium, ...outline, backgroundColor: secondary.default },
  'button-secondary-inverse-lg': { ...large, backgroundColor: secondary.default },
  'button-secondary-inverse-md': { ...medium, backgroundColor: secondary.default },
  'button-secondary-xl': {
    ...row,
    ...outline,
    paddingHorizontal: spacing[16],
    paddingVertical: spacing[12],
    borderRadius: corner.md,
  },
  'button-link-lg': { ...row, height: height.md, paddingHorizontal: spacing[3] },
  'button-secondary-danger-lg': { ...large, backgroundColor: secondary.default },

  'tag-primary-md': { ...tag, backgroundColor: primary.default, borderRadius: corner.lg },
  'tag-secondary-md': {
    ...tag,
    ...outline,
    backgroundColor: colors.white,
    borderRadius: 24,
    height: height.md,
  },
  'tag-secondary-inverse-md': { ...tag, backgroundColor: colors.white, borderRadius: corner.lg },
  'tag-secondary-dark-md': { ...tag, ...outline, backgroundColor: colors.white, borderRadius: corner.lg },

  'input-secondary': {
    ...row,
    ...outline,
    backgroundColor: colors.white,
    gap: 8,
    paddingHorizontal: spacing[16],
    height: height.md,
    borderRadius: corner.md,
  },
  'text-area-secondary': { ...area, height: 100 },
  'text-area-primary': { ...area, height: 80 },
  'chat-send': { ...bubble, backgroundColor: '#C1DCFF' },
  'chat-receive': { ...bubble, backgroundColor: '#F1F2F7' },
};
