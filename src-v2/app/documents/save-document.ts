import { documents } from '@/platform/documents/documents';
import { push } from '@/platform/push/push';
import type { Notice } from '@/platform/push/push-facility';
import { deadline } from '../async/deadline';
import { quietly } from '../async/quietly';
import { exchange } from '../http/exchange';
import type { Html } from './html';

const DOWNLOAD_MS = 30_000;
/** The mark "%PDF-" stands within this many bytes of a PDF's start. */
const HEADER_BYTES = 1024;

type PdfSource = { base64: string } | { address: string };

/** Names are put together from values of the backend, which must not lead out of the folder. */
const cleanFileName = (name: string) => name.replace(/[^A-Za-z0-9_-]/g, '_');

const fromBase64 = (text: string) =>
  Uint8Array.from(atob(text.replace(/^data:application\/pdf;base64,/, '')), sign => sign.charCodeAt(0));

async function download(address: string) {
  const response = await exchange(address);
  if (!response.ok) throw new Error(`The document's address answered ${response.status}`);
  return new Uint8Array(await response.arrayBuffer());
}

/**
 * Holds a PDF on the device and gives its address. Rejects when what came is
 * something else, such as an error page.
 */
export async function cachePdf(source: PdfSource, name: string): Promise<string> {
  const pdf =
    'base64' in source
      ? fromBase64(source.base64)
      : await deadline(DOWNLOAD_MS, () => download(source.address));
  if (!String.fromCharCode(...pdf.subarray(0, HEADER_BYTES)).includes('%PDF-'))
    throw new Error('The document is no PDF');
  return documents.cache(pdf, cleanFileName(name));
}

/** Saves a PDF under a name without its extension, and opens it. `cached` is an address from `cachePdf`. */
export async function saveDocument(source: PdfSource | { html: Html } | { cached: string }, name: string) {
  const fileName = cleanFileName(name);
  if ('html' in source) return documents.print(source.html.markup, fileName);
  return documents.saveCopy('cached' in source ? source.cached : await cachePdf(source, name), fileName);
}

/**
 * Saves the PDF at an address without a question. Where the rider wouldn't find it by themselves, a
 * notification leads to it, and so does the function that it gives.
 */
export async function keepDocument(address: string, name: string, notice: Omit<Notice, 'data'>) {
  const fileName = cleanFileName(name);
  await documents.keep(await cachePdf({ address }, name), fileName);
  if (!documents.open) return undefined;
  await quietly('The saved document was not announced:', () =>
    push.show({ ...notice, data: { keptDocument: fileName } }),
  );
  return () => openKeptDocument(fileName);
}

/** Opens a PDF that `keepDocument` has saved. */
export const openKeptDocument = async (name: string) => documents.open?.(cleanFileName(name));
