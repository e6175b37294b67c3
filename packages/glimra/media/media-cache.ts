import { useEffect, useState } from 'react';
import { getHost } from '../module/service';

type OnProgress = (percent: number) => void;

const PROGRESS_INTERVAL_MS = 200;

/** Downloads under way, by file name: two posts of one item share one. */
const downloads = new Map<string, { address: Promise<string>; listeners: Set<OnProgress> }>();

function extensionOf(url: string) {
  const extension = url.split('?')[0]?.split('.').slice(1).at(-1);
  return extension && !extension.includes('/') ? extension : 'bin';
}

const fileNameOf = (mediaId: string, url: string) =>
  `${mediaId.replace(/[^A-Za-z0-9]/g, '_')}.${extensionOf(url)}`;

async function findCached(mediaId: string, url: string) {
  try {
    return (await getHost().files.find(fileNameOf(mediaId, url)))?.uri;
  } catch {
    return undefined;
  }
}

async function fetchFile(url: string, name: string, listeners: Set<OnProgress>) {
  let reportedAt = Number.NEGATIVE_INFINITY;
  function report(bytesWritten: number, totalBytes: number) {
    if (totalBytes <= 0 || Date.now() - reportedAt < PROGRESS_INTERVAL_MS) return;
    reportedAt = Date.now();
    for (const listener of listeners) listener(Math.min(100, (bytesWritten / totalBytes) * 100));
  }
  try {
    return (await getHost().files.download(url, name, report)).uri;
  } catch {
    return url;
  }
}

function download(mediaId: string, url: string, onProgress?: OnProgress) {
  const name = fileNameOf(mediaId, url);
  let running = downloads.get(name);
  if (!running) {
    const listeners = new Set<OnProgress>();
    running = { listeners, address: fetchFile(url, name, listeners).finally(() => downloads.delete(name)) };
    downloads.set(name, running);
  }
  if (onProgress) running.listeners.add(onProgress);
  return running.address;
}

/**
 * The address of the video on the device, downloaded if need be. Whatever fails, it gives the remote address.
 */
export async function loadVideo(
  mediaId: string,
  url: string,
  onProgress?: OnProgress,
  onDownloading?: (isDownloading: boolean) => void,
) {
  const cached = await findCached(mediaId, url);
  if (cached) return cached;
  onDownloading?.(true);
  const address = await download(mediaId, url, onProgress);
  onDownloading?.(false);
  return address;
}

/** The same for pictures and clips, without progress. */
export const loadMedia = (mediaId: string, url: string) => loadVideo(mediaId, url);

/**
 * The address to show: the remote one until the file is on the device. It looks into the cache first, since
 * showing the remote address even for a moment would fetch a cached picture again.
 */
export function useCachedMedia(mediaId: string, url: string | undefined) {
  const [loaded, setLoaded] = useState<{ mediaId: string; url: string; address: string }>();
  useEffect(() => {
    if (!url) return;
    let isWanted = true;
    const show = (address: string) => isWanted && setLoaded({ mediaId, url, address });
    void findCached(mediaId, url).then(async cached => {
      show(cached ?? url);
      if (!cached) show(await loadMedia(mediaId, url));
    });
    return () => {
      isWanted = false;
    };
  }, [mediaId, url]);
  return loaded?.mediaId === mediaId && loaded.url === url ? loaded.address : undefined;
}
