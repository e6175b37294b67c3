import { useState } from 'react';
import { Image as KitImage, type ImageProps as KitImageProps, StyleSheet, View } from 'react-native';
import { hasAssetHost } from '@/config/build-addresses';
import { useResolvedAsset } from './assets/use-resolved-asset';
import { type DrawnPictureName, findDrawnPicture } from './drawn-picture-names';
import { DrawnImage, PicturePlaceholder } from './PictureFrame';
import { RemoteImage } from './RemoteImage';

export interface ImageProps extends Omit<KitImageProps, 'source'> {
  /** An asset's name, a web address or a local file. */
  image?: unknown;
  /** False fetches a remote picture anew, past the app's own copy. */
  cache?: boolean;
}

function ResolvedImage({ image, cache, ...rest }: ImageProps) {
  const resolved = useResolvedAsset(image);
  if (!resolved) return <PicturePlaceholder style={rest.style} />;
  const { uri, url } = resolved;
  if (url) {
    const bypassCache = cache === false;
    return <RemoteImage key={`${url} ${bypassCache}`} url={url} bypassCache={bypassCache} {...rest} />;
  }
  return <KitImage {...rest} source={{ uri: uri ?? (image as string) }} />;
}

/** What the asset host lacked in this run. It isn't asked for again each time that a drawing shows. */
const missing = new Set<unknown>();

/**
 * A picture that the edition may have on its asset host. The app's own drawing
 * stands in until that has loaded.
 */
function EditionPicture({ name, style, testID, ...image }: ImageProps & { name: DrawnPictureName }) {
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <View testID={testID} style={style}>
      {!isLoaded && <DrawnImage name={name} {...image} style={StyleSheet.absoluteFill} />}
      <ResolvedImage
        {...image}
        aria-hidden={!isLoaded}
        onLoad={() => setIsLoaded(true)}
        onError={() => missing.add(image.image)}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

/** The app's picture: one that it draws itself, that came with it, or that lies on a server. */
export function Image(props: ImageProps) {
  const drawn = typeof props.image === 'string' && findDrawnPicture(props.image);
  if (!drawn) return <ResolvedImage {...props} />;
  const Picture = hasAssetHost && !missing.has(props.image) ? EditionPicture : DrawnImage;
  return <Picture key={drawn} name={drawn} {...props} />;
}
