/*
 * Draws a question's picture in the shape that its card needs: free-standing, on a tile, or round
 * with or without hearts. The views are hidden from screen readers, since the title carries the
 * question. Only SidePicture adapts to the image; the others have a fixed size.
 */
import { useState } from 'react';
import { type ImageLoadEvent, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { lineIcons } from '@/design/icons/line-icons';
import { Image } from '@/design/pictures/Image';
import { DESIGN } from './question-look';

interface PictureProps {
  iconUrl: string;
}

/**
 * This width is used until the image has loaded.
 */
const SIDE_PICTURE = { height: 120, width: 132 };
/** The largest share of the screen's width for a picture. The rest is for the question and its choices. */
const WIDEST_SHARE = 0.3;

/** The width that a picture has at that height, once it has loaded. */
function usePictureWidth(height: number, firstWidth: number) {
  const [width, setWidth] = useState(firstWidth);
  const onLoad = ({ nativeEvent: { source } }: ImageLoadEvent) => {
    // An image of 300 by 200 at height 120 becomes 180 wide. A missing or zero height keeps the
    // first width and avoids dividing by zero.
    if (source?.height) setWidth((source.width / source.height) * height);
  };
  return { width, onLoad };
}

/** Stands beside a question and its choices. */
export function SidePicture({ iconUrl }: PictureProps) {
  const { height } = SIDE_PICTURE;
  const { width, onLoad } = usePictureWidth(height, SIDE_PICTURE.width);
  // On a window 390 wide the limit is 117. A wider picture is shrunk by contain, not cropped.
  const maxWidth = useWindowDimensions().width * WIDEST_SHARE;
  return (
    <View aria-hidden>
      <Image image={iconUrl} resizeMode="contain" onLoad={onLoad} style={{ width, height, maxWidth }} />
    </View>
  );
}

const tile = { backgroundColor: DESIGN.pictureTile, overflow: 'hidden' } as const;

export const PictureTile = ({ iconUrl }: PictureProps) => (
  <View aria-hidden style={[tile, { borderRadius: 14 }]}>
    <Image image={iconUrl} resizeMode="cover" style={{ width: 95, height: 74 }} />
  </View>
);

/**
 * The radius is half of 56, which makes the tile a circle.
 */
export const Avatar = ({ iconUrl }: PictureProps) => (
  <View aria-hidden style={[tile, { borderRadius: 28 }]}>
    <Image image={iconUrl} resizeMode="contain" style={{ width: 56, height: 56 }} />
  </View>
);

const Heart = ({ size, ...place }: { size: number; top: number; left: number }) => (
  <Svg width={size} height={size} viewBox="0 0 24 24" style={{ position: 'absolute', ...place }}>
    <Path d={lineIcons.heart[0]} fill={DESIGN.heart} />
  </Svg>
);

/**
 * The hearts stand beside the Avatar, not in it, because its tile would clip them where they reach
 * past the edge: the large one ends at 40 + 20 = 60 on a tile of 56.
 */
export const AvatarWithHearts = (picture: PictureProps) => (
  <View aria-hidden>
    <Avatar {...picture} />
    <Heart size={20} top={-4} left={40} />
    <Heart size={14} top={40} left={-3} />
  </View>
);
