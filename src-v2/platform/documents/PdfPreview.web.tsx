import { useEffect, useEffectEvent, useRef } from 'react';
import type { PdfPreviewProps } from './PdfPreview';

/** Pages are drawn finer than the screen, so that they stay sharp when the rider zooms in. */
const SHARPNESS = 1.5;

async function rasterizePdf(uri: string, width: number): Promise<HTMLCanvasElement[]> {
  // With the worker's code loaded into the page, the library needs no file of its own.
  // @ts-expect-error It has no types.
  await import('pdfjs-dist/build/pdf.worker.mjs');
  const { getDocument } = await import('pdfjs-dist');
  const data = await (await fetch(uri)).arrayBuffer();
  const pdf = await getDocument({ data, isEvalSupported: false }).promise;
  const pages: HTMLCanvasElement[] = [];
  for (let number = 1; number <= pdf.numPages; number++) {
    const page = await pdf.getPage(number);
    const viewport = page.getViewport({ scale: width / page.getViewport({ scale: 1 }).width });
    const canvas = Object.assign(document.createElement('canvas'), { width, height: viewport.height });
    canvas.style.cssText = 'display:block;width:100%;margin-bottom:12px;border-radius:12px';
    const canvasContext = canvas.getContext('2d');
    if (canvasContext) await page.render({ canvasContext, viewport }).promise;
    pages.push(canvas);
  }
  await pdf.destroy();
  return pages;
}

export function PdfPreview({ uri, label, onError }: PdfPreviewProps) {
  const frame = useRef<HTMLDivElement>(null);
  const fail = useEffectEvent(onError);
  useEffect(() => {
    let isShown = true;
    rasterizePdf(uri, Math.round(window.innerWidth * window.devicePixelRatio * SHARPNESS)).then(
      pages => isShown && frame.current?.replaceChildren(...pages),
      () => isShown && fail(),
    );
    return () => {
      isShown = false;
    };
  }, [uri]);
  return (
    <div
      ref={frame}
      data-testid="pdf-preview"
      role="img"
      aria-label={label}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: the keyboard has to reach it to scroll it
      tabIndex={0}
      style={{ flex: '1 1 0', overflowY: 'auto' }}
    />
  );
}
