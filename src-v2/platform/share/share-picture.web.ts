import type { SharedPicture } from './share-picture';

/** Browsers on a desk mostly can't share a file. There the picture is downloaded. */
export async function sharePicture(
  { view, fileName, message }: SharedPicture,
  onRefused: (error: unknown) => void,
) {
  const { captureRef } = await import('react-native-view-shot');
  const address = await captureRef(view, { format: 'png', quality: 1, result: 'data-uri' });
  const bytes = Uint8Array.from(atob(address.slice(address.indexOf(',') + 1)), char => char.charCodeAt(0));
  const shared = { files: [new File([bytes], fileName, { type: 'image/png' })], text: message };
  const download = () =>
    Object.assign(document.createElement('a'), { href: address, download: fileName }).click();
  if (!navigator.canShare?.(shared)) return download();
  navigator.share(shared).catch(error => {
    if (error instanceof DOMException && error.name === 'AbortError') return;
    // Such as when the capture took so long that the press no longer counts.
    onRefused(error);
    download();
  });
}
