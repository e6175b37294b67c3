import readerFile from 'zxing-wasm/reader/zxing_reader.wasm';

interface Detector {
  getSupportedFormats(): Promise<readonly string[]>;
}
const page = globalThis as { BarcodeDetector?: Detector };

async function load() {
  const formats = await page.BarcodeDetector?.getSupportedFormats().catch(() => undefined);
  if (formats?.includes('qr_code')) return;
  const { BarcodeDetector, prepareZXingModule } = await import('barcode-detector/ponyfill');
  // Left to itself, it would fetch this file from a public server.
  await prepareZXingModule({ overrides: { locateFile: () => readerFile }, fireImmediately: true });
  page.BarcodeDetector = BarcodeDetector;
}

let loading: Promise<void> | undefined;

/**
 * Most browsers can't read codes. Those get a reader, which the camera view then
 * finds as if it were the browser's.
 */
export function prepareCodeDetector(): Promise<void> {
  loading ??= load().catch(error => {
    loading = undefined;
    throw error;
  });
  return loading;
}
