/*
 * Draws either a built-in icon as a vector or a remote picture through `Image`. The icon's name is
 * looked up first, and the address counts only if no icon is found. With neither, nothing is
 * drawn.
 */
import { Image, type ImageProps } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { colors } from './tokens';

/**
 * Shared by the filled and the unfilled heart, so that the outline doesn't shift when one replaces
 * the other.
 */
const HEART =
  'M12 21C5.5 16.6 2 12.9 2 8.8A5.3 5.3 0 0 1 7.3 3.5C9.3 3.5 10.9 4.5 12 6.2 13.1 4.5 14.7 3.5 16.7 3.5A5.3 5.3 0 0 1 22 8.8C22 12.9 18.5 16.6 12 21Z';

/** Paths in a box of 24. An icon with a colour of its own takes no tint. */
const icons = new Map<string, { path: string; isFilled?: boolean; color?: string }>([
  ['vr_ic_announcement', { path: 'M3 9v6h4l9 5V4L7 9H3ZM19.5 9a4.5 4.5 0 0 1 0 6M7 15l1 5' }],
  ['vr_ic_chevron_left', { path: 'm15 5-7 7 7 7' }],
  ['vr_ic_close', { path: 'm6 6 12 12M18 6 6 18' }],
  ['vr_ic_eye', { path: 'M2 12c5-9 15-9 20 0-5 9-15 9-20 0Zm7 0a3 3 0 1 0 6 0 3 3 0 0 0-6 0Z' }],
  ['vr_ic_love_filled', { path: HEART, isFilled: true, color: colors.red800 }],
  ['vr_ic_love_unfilled', { path: HEART }],
  ['vr_ic_pause_audio', { path: 'M7 5h2v14H7ZM15 5h2v14h-2Z', isFilled: true }],
  ['vr_ic_play_audio', { path: 'M8 5v14l11-7Z', isFilled: true }],
  ['vr_ic_poll', { path: 'M5 20v-8M12 20V4M19 20v-5' }],
]);

interface GlimraImageProps extends Omit<ImageProps, 'source'> {
  icon?: string;
  remoteUrl?: string;
}

/** One of the package's icons, else the picture at the address, else nothing. */
export function GlimraImage({ icon, remoteUrl, ...props }: GlimraImageProps) {
  // A missing name is looked up as an empty one, which the map doesn't hold. An unknown name
  // therefore falls through to the address as well.
  const drawing = icons.get(icon ?? '');
  if (!drawing) return remoteUrl ? <Image {...props} source={{ uri: remoteUrl }} /> : null;
  // The icon's own colour comes before the caller's tint, and dark neutral is the last resort. Of
  // the other props an icon heeds only `width` and `height`; `style` and `resizeMode` reach
  // pictures alone.
  const color = drawing.color ?? props.tintColor ?? colors.neutral900;
  return (
    <Svg aria-hidden width={props.width ?? 24} height={props.height ?? 24} viewBox="0 0 24 24">
      <Path
        d={drawing.path}
        stroke={color}
        strokeWidth={2}
        strokeLinecap="round"
        strokeLinejoin="round"
        fill={drawing.isFilled ? color : 'none'}
      />
    </Svg>
  );
}
