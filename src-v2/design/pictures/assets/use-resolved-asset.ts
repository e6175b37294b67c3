/*
 * Answers within the render where the synchronous lookup can. Otherwise an effect waits for the
 * packaged list and stores the answer, which renders again.
 */
import { useEffect, useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { type ResolvedImage, resolveAsset, resolveAssetSync } from './resolve-asset';

/** Where a picture comes from in the running edition; nothing until that is known. */
export function useResolvedAsset(image: unknown): ResolvedImage | undefined {
  const appName = useAppSelector(state => state.session.appName);
  const known = resolveAssetSync(image, appName);
  // The effect depends on this flag because `known` can be a new object at each render.
  const isKnown = known !== undefined;
  // Holds what was asked beside the answer, so that a former image's answer is not shown for a new
  // one.
  const [late, setLate] = useState<{ image: unknown; appName: string; resolved: ResolvedImage }>();

  useEffect(() => {
    if (isKnown) return;
    let isWanted = true;
    void resolveAsset(image, appName).then(resolved => {
      if (isWanted) setLate({ image, appName, resolved });
    });
    return () => {
      isWanted = false;
    };
  }, [image, appName, isKnown]);

  if (known) return known;
  return late && late.image === image && late.appName === appName ? late.resolved : undefined;
}
