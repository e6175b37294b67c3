import { use, useState } from 'react';
import { Image } from 'react-native';
import { RedrawContext } from '../surface/redraw-context';
import { PictureView } from './PictureView';
import type { Picture } from './picture';
import type { adPictureOf } from './vehicle-ad';

interface PinPictureProps {
  picture: Picture;
  scale?: number;
  ad?: ReturnType<typeof adPictureOf>;
}

/** A pin's drawing, or the advertiser's picture in its place as long as that hasn't failed to load. */
export function PinPicture({ picture, scale, ad }: PinPictureProps) {
  const [failed, setFailed] = useState<string>();
  const redraw = use(RedrawContext);
  if (!ad || ad.uri === failed) return <PictureView picture={picture} scale={scale} />;
  const { width, height } = ad.size ?? picture;
  return (
    <Image
      testID="vehicle-ad-picture"
      source={{ uri: ad.uri }}
      resizeMode="contain"
      style={{ width, height }}
      onLoad={redraw}
      onError={() => setFailed(ad.uri)}
    />
  );
}
