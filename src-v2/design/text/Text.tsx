import { createContext, isValidElement, type ReactNode, type Ref, use } from 'react';
import { Text as KitText, type TextProps as KitTextProps } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import { isLatin, isRightToLeft, marksAround } from '@/i18n/right-to-left';
import { type AnyTextKey, CurrentLanguage, useGlimraTranslation } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { alignRight } from '@/platform/text-direction/align-right';
import { type TextType, typography } from '../styling/typography';
import type { Tone } from '../theme/roles';
import { useTheme } from '../theme/theme';
import { tamilLineHeightFix } from './script-line-height';

type Motion = Pick<AnimatedProps<KitTextProps>, 'entering' | 'exiting' | 'layout' | 'animatedProps'>;

export interface TextProps extends Omit<KitTextProps, 'children'>, Motion {
  /** The text's key; without one, `textWithoutTranslation` is shown. */
  textKey?: AnyTextKey;
  args?: readonly TranslationArg[];
  textWithoutTranslation?: string | number | null;
  children?: ReactNode;
  type?: TextType;
  /** The colour, by its role in the edition's theme. */
  tone?: Tone;
  isAnimate?: boolean;
  /** Of a heading: 1 for the title of a whole screen. */
  level?: 1 | 2 | 3;
  ref?: Ref<KitText>;
}

/**
 * Whether this text is a piece of another one. The outer text sets the writing direction for all its pieces.
 */
const IsPiece = createContext(false);

/** The words of a text's pieces, without those that come from a text key. */
function wordsIn(pieces: ReactNode): string {
  if (typeof pieces === 'string') return pieces;
  if (Array.isArray(pieces)) return pieces.map(wordsIn).join('');
  return isValidElement<TextProps>(pieces) ? String(pieces.props.textWithoutTranslation ?? '') : '';
}

/** Every text of the app: in the rider's language, in one of the app's text styles. */
export function Text({
  textKey,
  args,
  textWithoutTranslation,
  children,
  type,
  tone = type === 'body-subtext' ? 'muted' : 'text',
  style,
  isAnimate = false,
  entering,
  exiting,
  layout,
  animatedProps,
  allowFontScaling = false,
  level = 2,
  'aria-live': live,
  ...rest
}: TextProps) {
  const words = useGlimraTranslation(textKey, args, textWithoutTranslation);
  const isPiece = use(IsPiece);
  const isFromRight = isRightToLeft(use(CurrentLanguage)) && !isPiece;
  const allWords = isFromRight ? words + wordsIn(children) : words;
  // On a right-to-left screen, a Latin name that may be cut keeps its own direction, so that it loses its
  // end and not its beginning.
  const keepsDirection = isFromRight && rest.numberOfLines !== undefined && isLatin(allWords);
  const [before, after] = isFromRight && !keepsDirection ? marksAround(allWords) : ['', ''];
  const given = [
    keepsDirection && alignRight,
    type && typography[type],
    useTheme().style(`text-${tone}`),
    style,
  ];
  const lineHeight = tamilLineHeightFix(given, words, rest.numberOfLines !== undefined);

  const props = {
    ...rest,
    ...(rest.accessibilityRole === 'header' && { 'aria-level': level }),
    // On phones, a text knows `aria-live` only by this name.
    ...(live && { accessibilityLiveRegion: live === 'off' ? ('none' as const) : live }),
    allowFontScaling,
    style: lineHeight ? [given, lineHeight] : given,
  };
  const content =
    children === undefined ? (
      before + words + after
    ) : (
      <IsPiece value={true}>
        {before + words}
        {children}
        {after}
      </IsPiece>
    );
  if (!(isAnimate || entering || exiting || layout || animatedProps)) {
    return <KitText {...props}>{content}</KitText>;
  }
  const motion = { entering, exiting, layout, animatedProps };
  return (
    <Animated.Text {...props} {...motion}>
      {content}
    </Animated.Text>
  );
}
