import { useEffect, useState } from 'react';
import { Image as KitImage, type ImageProps as KitImageProps } from 'react-native';
import { PicturePlaceholder } from './PictureFrame';
import { remoteImageCache } from './remote-image-cache';

/** The copy on the device, else the address itself once it is known that there is no copy. */
function firstSource(url: string, bypassCache: boolean) {
  if (bypassCache) return url;
  const copy = remoteImageCache.getCachedImageSync(url);
  return copy ?? (remoteImageCache.isImageCacheIndexReady() ? url : undefined);
}

interface RemoteImageProps extends Omit<KitImageProps, 'source'> {
  url: string;
  bypassCache?: boolean;
}

/** A remote picture. Mount it anew, by a key, for another address. */
export function RemoteImage({ url, bypassCache = false, ...rest }: RemoteImageProps) {
  const [uri, setUri] = useState(() => firstSource(url, bypassCache));

  useEffect(() => {
    if (bypassCache) return;
    let isWanted = true;
    void remoteImageCache.getCachedImage(url).then(copy => {
      if (isWanted) setUri(shown => shown ?? copy ?? url);
    });
    void remoteImageCache.refreshImage(url).then(copy => {
      if (isWanted && copy) setUri(copy);
    });
    return () => {
      isWanted = false;
    };
  }, [url, bypassCache]);

  if (!uri) return <PicturePlaceholder style={rest.style} />;
  return <KitImage {...rest} source={bypassCache ? { uri } : { uri, cache: 'force-cache' }} />;
}
