/** What screen readers say for the shared controls. */
export const controlTexts = {
  AvatarImage: 'avatar image',
  NamedButton: '{0} button',
  Warning: 'Warning',
  Backdrop: 'Backdrop',
  CloseModal: 'Close modal',
  PauseOrPlayTheVideo: 'Pause or play the video',
  TurnTheSoundOn: 'Turn the sound on',
  TurnTheSoundOff: 'Turn the sound off',
  CloseButton: 'Close button',
  Close: 'Close',
} as const;
