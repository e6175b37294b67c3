import type { ImageProps as KitImageProps, ViewStyle } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import { useResolvedAsset } from './assets/use-resolved-asset';
import { findDrawnPicture } from './drawn-picture-names';
import { Image } from './Image';

export interface AnimatedImageProps extends Omit<AnimatedProps<KitImageProps>, 'source'> {
  /** An asset's name, a web address or a local file. */
  image?: unknown;
  /** Lets the image view keep a remote picture. */
  cache?: boolean;
}

function ResolvedAnimatedImage({ image, cache = false, ...rest }: AnimatedImageProps) {
  const { uri, url } = useResolvedAsset(image) ?? {};
  const source = { uri: uri ?? url ?? (image as string) };
  return <Animated.Image {...rest} source={url && cache ? { ...source, cache: 'force-cache' } : source} />;
}

/** An `Image` that takes animated styles, and animations for when it appears, moves and leaves. */
export function AnimatedImage(props: AnimatedImageProps) {
  const drawn = typeof props.image === 'string' && findDrawnPicture(props.image);
  if (!drawn) return <ResolvedAnimatedImage {...props} />;
  const { entering, exiting, layout, style, testID, accessibilityLabel } = props as AnimatedImageProps &
    KitImageProps;
  return (
    <Animated.View entering={entering} exiting={exiting} layout={layout} style={style as ViewStyle}>
      <Image
        image={props.image}
        testID={testID}
        accessibilityLabel={accessibilityLabel}
        style={{ flex: 1 }}
      />
    </Animated.View>
  );
}
