/*
 * Photographs an element, has the browser decode the PNG into RGBA pixels, and lets jsQR search
 * them in Node. The result is undefined if it finds no code.
 */
import type { Locator } from '@playwright/test';
import jsQR from 'jsqr';

/** What a scanner reads from a screenshot of this part of the page. */
export async function scan(code: Locator) {
  const png = (await code.screenshot()).toString('base64');
  const { width, height, pixels } = await code.page().evaluate(async base64 => {
    const bytes = Uint8Array.from(atob(base64), letter => letter.charCodeAt(0));
    const image = await createImageBitmap(new Blob([bytes]));
    const canvas = new OffscreenCanvas(image.width, image.height).getContext('2d');
    canvas?.drawImage(image, 0, 0);
    const data = canvas?.getImageData(0, 0, image.width, image.height).data ?? [];
    // The pixels cross from page to Node as base64, one character for each byte, since btoa takes
    // no character above 255.
    return {
      width: image.width,
      height: image.height,
      pixels: btoa(Array.from(data, byte => String.fromCharCode(byte)).join('')),
    };
  }, png);
  return jsQR(new Uint8ClampedArray(Buffer.from(pixels, 'base64')), width, height)?.data;
}
