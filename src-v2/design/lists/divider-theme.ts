/** A line's looks as utility classes, by its direction. */
export const dividerTheme = {
  horizontal: {
    orientation: 'w-full items-center justify-center',
    type: { default: 'border-[0.5px] w-full', dashed: 'w-full' },
    label: { start: 'z-1 absolute left-4', center: 'z-1 absolute', end: 'z-1 absolute right-4' },
    drawing: { height: '2', width: '100%', x1: '0', x2: '100%', y1: '2', y2: '2' },
  },
  vertical: {
    orientation: 'h-full items-center justify-center',
    type: { default: 'border-[0.5px] h-full', dashed: 'h-full' },
    label: { start: 'z-1 absolute top-4', center: 'z-1 absolute', end: 'z-1 absolute bottom-4' },
    drawing: { height: '100%', width: '2', x1: '2', x2: '2', y1: '0', y2: '100%' },
  },
} as const;
