/*
 * Stacks an optional picture, a title and a description, and springs the block in, out and to a
 * new place when the layout changes. The picture goes through `CustomReanimatedImage`, which keeps
 * a local copy of a web address.
 */
import { View } from 'react-native';
import Animated, { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated';
import type { AnyTextKey } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { tailwind } from '../styling/utility-classes';
import { Text } from '../text/Text';
import { CustomReanimatedImage } from './CustomReanimatedImage';

/**
 * Built once for all instances. All three use the same spring, with a damping ratio of 28 / (2 ×
 * √240), about 0.9, so it settles with hardly any overshoot.
 */
const entering = FadeIn.springify().damping(28).stiffness(240).mass(1);
const exiting = FadeOut.springify().damping(28).stiffness(240).mass(1);
const moving = LinearTransition.springify().damping(28).stiffness(240).mass(1);

interface ErrorComponentProps {
  /** The picture's address. */
  asset?: string;
  /**
   * Doubles as the cache key of the picture, so changing it also changes what the local copy is
   * kept under.
   */
  titleTextKey?: AnyTextKey;
  titleArgs?: readonly TranslationArg[];
  descriptionTextKey?: AnyTextKey;
  descriptionArgs?: readonly TranslationArg[];
  /**
   * Height and width size the box around the picture, which fits inside without distortion. They
   * have no effect without an `asset`.
   */
  height?: number;
  width?: number;
  /** True hides the block from screen readers, for screens that announce the message themselves. */
  accessible?: boolean;
}

/** Says that something failed or that there is nothing yet, with a picture. */
export const ErrorComponent = ({
  asset,
  titleTextKey,
  titleArgs,
  descriptionTextKey,
  descriptionArgs,
  height,
  width,
  accessible = false,
}: ErrorComponentProps) => (
  <Animated.View
    entering={entering}
    exiting={exiting}
    layout={moving}
    aria-hidden={accessible}
    style={tailwind.style('items-center justify-center top-40')}
  >
    {asset && (
      <View style={{ height, width }}>
        <CustomReanimatedImage
          source={{ uri: asset }}
          cacheKey={titleTextKey ?? ''}
          resizeMode="contain"
          style={tailwind.style('w-full h-full')}
        />
      </View>
    )}
    <Text
      textKey={titleTextKey}
      args={titleArgs}
      type="subhead-1"
      style={tailwind.style('mt-2 text-center')}
    />
    <Text
      textKey={descriptionTextKey}
      args={descriptionArgs}
      type="body-1"
      tone="muted"
      style={tailwind.style('mt-2 text-center')}
    />
  </Animated.View>
);
