/** A spinner's looks as utility classes, by tone and size. */
export const spinnerTheme = {
  base: 'border-solid rounded-full border-[1.5px]',
  track: {
    transparent: 'border-transparent',
    visible: {
      base: 'border-gray-400',
      primary: 'border-blue-400',
      secondary: 'border-violet-400',
      success: 'border-green-400',
      danger: 'border-red-400',
      default: 'border-white',
    },
  },
  spinner: {
    base: 'border-gray-800',
    primary: 'border-blue-800',
    secondary: 'border-violet-800',
    success: 'border-green-800',
    danger: 'border-red-800',
    default: 'border-white',
  },
  size: { xs: 'h-3 w-3', sm: 'h-3.5 w-3.5', md: 'h-4 w-4', lg: 'h-5 w-5', xl: 'h-6 w-6' },
} as const;
