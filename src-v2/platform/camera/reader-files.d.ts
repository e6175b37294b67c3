declare module '*.wasm' {
  const address: string;
  // biome-ignore lint/style/noDefaultExport: the bundler gives a file as the default export.
  export default address;
}
