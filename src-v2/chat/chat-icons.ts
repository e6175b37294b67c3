/** Line icons that load with the chat. */
export const chatIcons = {
  bubble: ['M20.5 11.5a8 8 0 01-11.7 7.1L3.5 20l1.6-4.9A8 8 0 1120.5 11.5z'],
  camera: ['M3.5 8.5h3.5l2-3h6l2 3h3.5V19h-17z', 'M15.2 13.2a3.2 3.2 0 11-6.4 0 3.2 3.2 0 016.4 0z'],
  send: ['M12 19V5', 'M6 11l6-6 6 6'],
  translate: [
    'M3 6h10M8 4v2',
    'M11 6c-.5 4-3.5 7-7 8.5',
    'M5.5 9c1 2.2 3 4 5.5 5',
    'M12.5 20l4-9 4 9M14 17h5',
  ],
} as const;
