import type { ReactNode, Ref } from 'react';
import { Text as KitText, type TextProps as KitTextProps, StyleSheet, type TextStyle } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { type TextType, textStyles } from '../styling/typography';
import { colors } from '../tokens/colors';
import { tamilLineHeightFix } from './tamil-line-height';

type Motion = Pick<AnimatedProps<KitTextProps>, 'entering' | 'exiting' | 'layout' | 'animatedProps'>;

export interface TextProps extends Omit<KitTextProps, 'children'>, Motion {
  /** The text's key; without one, `textWithoutTranslation` is shown. */
  textKey?: AnyTextKey;
  args?: readonly TranslationArg[];
  textWithoutTranslation?: string | number | null;
  children?: ReactNode;
  type?: TextType;
  isAnimate?: boolean;
  ref?: Ref<KitText>;
}

const plain: TextStyle = { color: colors.black };

/** Every text of the app: in the rider's language, in one of the app's text styles. */
export function Text(props: TextProps) {
  const {
    textKey,
    args,
    textWithoutTranslation,
    children,
    type,
    style,
    isAnimate,
    accessible = true,
    ...rest
  } = props;
  const { entering, exiting, ...kitProps } = rest;
  const text = useGlimraTranslation(textKey, args, textWithoutTranslation);

  const typeStyle = type ? textStyles[type] : plain;
  const tamil = tamilLineHeightFix(
    (style ? StyleSheet.flatten([typeStyle, style]) : typeStyle).lineHeight as number | undefined,
    text,
  );
  const styles = style || tamil ? [typeStyle, style, tamil] : typeStyle;
  const content = children === undefined ? text : [text || null, children];

  if (isAnimate || entering || exiting || rest.layout || rest.animatedProps) {
    return (
      <Animated.Text
        {...kitProps}
        entering={entering}
        exiting={exiting}
        accessible={accessible}
        style={styles}
      >
        {content}
      </Animated.Text>
    );
  }
  const { layout: _, animatedProps: __, ...plainProps } = kitProps;
  return (
    <KitText {...plainProps} accessible={accessible} style={styles}>
      {content}
    </KitText>
  );
}
