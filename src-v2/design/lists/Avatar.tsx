/*
 * Shows a picture in one of three sizes on a grey ground, with a ring around it on request. Only a
 * string in `uri` is passed on as the picture.
 */
import type { ImageStyle, StyleProp } from 'react-native';
import { View } from 'react-native';
import { LinearTransition } from 'react-native-reanimated';
import { AnimatedImage } from '../pictures/AnimatedImage';
import { tailwind } from '../styling/utility-classes';

/**
 * The ring adds 4 on each side, 2 of border and 2 of padding, so `lg` grows from 80 by 56 to 88 by
 * 64.
 */
const sizes = {
  lg: { width: 80, height: 56, borderRadius: 16 },
  md: { width: 56, height: 44, borderRadius: 12 },
  sm: { width: 42, height: 36, borderRadius: 10 },
};

interface AvatarProps {
  /** An asset's name or a picture's address. */
  uri?: unknown;
  type?: keyof typeof sizes;
  /** Draws a ring around it: there is more to see. */
  isLink?: boolean;
  /**
   * Goes to the picture, not the ring, and comes last, so it can override the size.
   */
  style?: StyleProp<ImageStyle>;
}

/** A person's photo. */
export const Avatar = ({ uri, type = 'lg', isLink = false, style }: AvatarProps) => (
  <View style={isLink && tailwind.style('border-2 border-blue600 rounded-[20px] p-0.5 self-start')}>
    <AnimatedImage
      image={typeof uri === 'string' ? uri : ''}
      accessible
      accessibilityLabel="avatar image"
      layout={LinearTransition}
      style={[sizes[type], tailwind.style('bg-neutral300'), style]}
    />
  </View>
);
