declare module '*.wav' {
  const sound: import('./sound').SoundSource;
  // biome-ignore lint/style/noDefaultExport: the bundler gives a file as the default export.
  export default sound;
}
