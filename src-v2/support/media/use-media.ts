import { useEffect, useState } from 'react';
import { logger } from '@/app/log/logger';
import type { IssueChatMediaFile } from '../chat/chat-entry';
import { loadMedia } from './load-media';

/** The address of a file once it is found. `wanted` holds it back until the rider asks for it. */
export function useMedia(file: IssueChatMediaFile, issueReportId: string, wanted = true) {
  const [tries, setTries] = useState(0);
  const [result, setResult] = useState<{ uri?: string; hasFailed?: boolean }>({});
  const { _type, url } = file;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the same file can come as another object
  useEffect(() => {
    if (!wanted) return;
    let isThere = true;
    setResult(({ uri }) => ({ uri }));
    loadMedia(file, issueReportId).then(
      uri => isThere && setResult({ uri }),
      error => {
        logger.warn(`Error loading ${_type === 'Image' ? 'image' : 'file'}:`, error);
        if (isThere) setResult({ hasFailed: true });
      },
    );
    return () => {
      isThere = false;
    };
  }, [_type, url, issueReportId, wanted, tries]);
  return { ...result, retry: () => setTries(count => count + 1) };
}
