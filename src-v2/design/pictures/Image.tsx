import { Image as KitImage, type ImageProps as KitImageProps } from 'react-native';
import { useResolvedAsset } from './assets/use-resolved-asset';
import { findDrawnPicture } from './drawn-picture-names';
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

/** The app's picture: one that it draws itself, that came with it, or that lies on a server. */
export function Image(props: ImageProps) {
  const drawn = typeof props.image === 'string' && findDrawnPicture(props.image);
  return drawn ? <DrawnImage name={drawn} {...props} /> : <ResolvedImage {...props} />;
}
