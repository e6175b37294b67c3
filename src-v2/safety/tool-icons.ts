/** Line icons that load with the safety tools. */
export const toolIcons = {
  headphones: [
    'M4 15v-3a8 8 0 0116 0v3',
    'M4 14h3v6H5.5A1.5 1.5 0 014 18.5z',
    'M20 14h-3v6h1.5a1.5 1.5 0 001.5-1.5z',
  ],
  police: [
    'M7 18v-6a5 5 0 0110 0v6',
    'M5 18h14v3H5z',
    'M12 2v1.5M4.2 5.2l1.1 1.1M19.8 5.2l-1.1 1.1',
    'M12 12v2.5',
  ],
  volumeOff: ['M4 9.5h3.5L12 5.5v13l-4.5-4H4v-5z', 'M16 9.5l5 5M21 9.5l-5 5'],
  document: ['M6 3h8l4 4v14H6z', 'M14 3v4h4', 'M9 12h6M9 16h6'],
  play: ['M12 21a9 9 0 100-18 9 9 0 000 18z', 'M10 8.5l5.5 3.5-5.5 3.5z'],
  addContact: ['M10 11a3.5 3.5 0 100-7 3.5 3.5 0 000 7z', 'M3.5 20a6.5 6.5 0 0113 0', 'M19 8v6M16 11h6'],
  shieldCheck: ['M12 3l7.5 3v5.5c0 4.6-3.1 8.1-7.5 9.5-4.4-1.4-7.5-4.9-7.5-9.5V6z', 'M9 12l2.2 2.2L15.2 10'],
} as const;
