import { type ReactNode, useState } from 'react';
import { hasAssetHost } from '@/config/build-addresses';
import { Image, type ImageProps } from './Image';

interface OwnPictureProps {
  /** The name on the asset host, or an address, as the edition's record has it. */
  image: string;
  style: ImageProps['style'];
  /** What the app draws itself. It stands in until the picture has loaded. */
  children: ReactNode;
}

/** A picture that an operator may have for their edition, without words of its own. */
export function OwnPicture({ image, style, children }: OwnPictureProps) {
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <>
      {!isLoaded && children}
      {(hasAssetHost || image.startsWith('https:')) && !!image && (
        <Image
          aria-hidden
          image={image}
          resizeMode="contain"
          onLoad={() => setIsLoaded(true)}
          style={[style, !isLoaded && { position: 'absolute', opacity: 0 }]}
        />
      )}
    </>
  );
}
