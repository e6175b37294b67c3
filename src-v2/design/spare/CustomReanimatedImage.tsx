import { useEffect, useState } from 'react';
import type { ImageURISource, ImageProps as KitImageProps } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import { getRemoteAssetPathWithCache } from './remote-asset-path';

const WEB_ADDRESS = /^https?:\/\/[^\s/?#]+/;

interface CustomReanimatedImageProps extends Omit<AnimatedProps<KitImageProps>, 'source'> {
  source?: ImageURISource;
  /** What the local copy is kept under. Without it the picture is shown from its address. */
  cacheKey?: string;
}

/** A banner or illustration that stays on the device under its caller's key. */
export function CustomReanimatedImage({ source, cacheKey, ...rest }: CustomReanimatedImageProps) {
  const uri = source?.uri;
  const isKept = uri !== undefined && cacheKey !== undefined && WEB_ADDRESS.test(uri);
  const [local, setLocal] = useState<{ of: string; path: string }>();

  useEffect(() => {
    if (!isKept) return;
    let isWanted = true;
    void getRemoteAssetPathWithCache(cacheKey, uri, path => {
      if (isWanted) setLocal({ of: uri, path });
    });
    return () => {
      isWanted = false;
    };
  }, [isKept, cacheKey, uri]);

  const path = isKept ? local?.of === uri && local?.path : uri;
  return <Animated.Image accessible={false} {...rest} source={path ? { ...source, uri: path } : undefined} />;
}
