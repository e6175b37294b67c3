/** The faces that the app draws its texts with, by the names that styles use. */
export const uiFonts = {
  regular: 'PlusJakartaSans-Regular',
  medium: 'PlusJakartaSans-Medium',
  semibold: 'PlusJakartaSans-SemiBold',
  bold: 'PlusJakartaSans-Bold',
  extrabold: 'PlusJakartaSans-ExtraBold',
} as const;

/** Class suffixes and the faces they stand for. */
export const fontFamilies = {
  'timelessSans-GroteskSemibold': 'PaceSans-Semibold',
  'timelessSans-GroteskRegular': uiFonts.regular,
  'timelessSans-GroteskMedium': uiFonts.medium,
  'paceSans-Bold': 'PaceSans-Semibold',
  'departureMono-regular': 'DepartureMono-Regular',
  'led-dot-matrix': 'LED Dot-Matrix',
  'inter-semibold': 'Inter-Semibold',
  'inter-bold': 'Inter-Semibold',
  'geist-mono-semibold': 'GeistMono-SemiBold',
  'roboto-mono': 'GeistMono-SemiBold',
  'anekTamil-regular': 'AnekTamil-Regular',
  'azeretMono-regular': 'AzeretMono-Regular',
  'azeretMono-bold': 'AzeretMono-Bold',
  areaNormal: uiFonts.medium,
  regular: uiFonts.regular,
  medium: uiFonts.medium,
  semibold: uiFonts.semibold,
  bold: uiFonts.bold,
  extrabold: uiFonts.extrabold,
} as const;

/** Two faces that only feature screens use. */
export const featureFontFamilies = {
  'timelessSerif-light': 'TimelessSerif-Light',
  'cover-medium': 'Cover-Medium',
} as const;
