import type { LocalFile } from './local-file';

/** In a browser the address is a blob's or holds the data itself. */
export async function formPartOf({ uri, contentType }: LocalFile): Promise<Blob | undefined> {
  const response = await fetch(uri).catch(() => undefined);
  return response && new Blob([await response.blob()], { type: contentType });
}
