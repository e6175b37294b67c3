/** Comes with the package that draws codes in the app, without types. */
declare module 'qrcode' {
  interface Modules {
    size: number;
    get(row: number, column: number): number;
  }
  const QRCode: { create(text: string, options: { errorCorrectionLevel: 'M' }): { modules: Modules } };
  // biome-ignore lint/style/noDefaultExport: so it is in the package.
  export default QRCode;
}
