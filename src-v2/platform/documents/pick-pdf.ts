import { getDocumentAsync } from 'expo-document-picker';
import type { LocalFile } from '../files/local-file';

/** A PDF that the rider picks, with its size in bytes; nothing when they back out. */
export async function pickPdf(): Promise<(LocalFile & { size?: number }) | undefined> {
  const { canceled, assets } = await getDocumentAsync({
    type: 'application/pdf',
    copyToCacheDirectory: true,
  });
  const [document] = assets ?? [];
  if (canceled || !document) return undefined;
  return {
    uri: document.uri,
    fileName: document.name || 'document.pdf',
    contentType: 'application/pdf',
    size: document.size,
  };
}
