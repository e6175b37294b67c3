/*
 * Joins its string children into one text, splits that into pieces and draws each piece as a
 * nested text. A piece of a recognised kind becomes a button that passes its own text to the
 * handler for that kind; other pieces take the style of their highlight, if they have one.
 */
import { Children } from 'react';
import { Text as KitText, type StyleProp, type TextProps, type TextStyle } from 'react-native';
import { TouchableWithoutFeedback } from '../press/pressables';
import type { PieceKind } from '../rich-text/recognizers';
import { describePiece, type SplitOptions, splitText } from '../rich-text/split-text';
import { textStyles } from '../styling/typography';

/**
 * Names the press event and, with the piece's index added, the test id.
 */
const EVENT = '9c2f7a14-1f6e-4a7c-bd0b-2a4f3e6d8c55';
const blue: TextStyle = { color: 'blue' };

/**
 * Derives the prop names from the kinds: `hashtag` gives `hashtagStyle` here and `onHashtagPress`
 * below.
 */
type PieceStyles = { [Kind in PieceKind as `${Kind}Style`]?: StyleProp<TextStyle> };
type PieceHandlers = { [Kind in PieceKind as `on${Capitalize<Kind>}Press`]?: (piece: string) => void };

interface HighlightedTextProps extends SplitOptions, PieceStyles, PieceHandlers, TextProps {}

/**
 * A text with keywords in a style of their own, and with hashtags, mentions, addresses and links to press.
 */
export function HighlightedText({
  children,
  highlights,
  caseSensitive,
  hashtags,
  mentions,
  emails,
  links,
  hashtagStyle = blue,
  mentionStyle = blue,
  emailStyle = blue,
  linkStyle = blue,
  onHashtagPress,
  onMentionPress,
  onEmailPress,
  onLinkPress,
  style,
  ...rest
}: HighlightedTextProps) {
  // The same options go to splitting and describing, so a piece is judged by the rules that cut it
  // out.
  const options = { highlights, caseSensitive, hashtags, mentions, emails, links };
  const looks = { hashtag: hashtagStyle, mention: mentionStyle, email: emailStyle, link: linkStyle };
  // A kind without a handler still draws a button, whose press calls nothing.
  const handlers = {
    hashtag: onHashtagPress,
    mention: onMentionPress,
    email: onEmailPress,
    link: onLinkPress,
  };
  // Numbers and elements among the children are left out, and the strings are joined with nothing
  // between them.
  const text = Children.toArray(children)
    .filter(child => typeof child === 'string')
    .join('');

  // `rest` follows `allowFontScaling`, so a caller can turn scaling on. The kind is tested first:
  // a piece that is also highlighted gets the look of its kind alone.
  return (
    <KitText allowFontScaling={false} {...rest} style={[textStyles.body, style]}>
      {splitText({ text, ...options })
        .map((piece, index) => ({ piece, index, ...describePiece(piece, options) }))
        .map(({ piece, index, highlight, kind }) =>
          kind ? (
            <TouchableWithoutFeedback
              key={index}
              onPress={() => handlers[kind]?.(piece)}
              testID={`${EVENT}-${index}`}
              eventName={EVENT}
              eventProps={{ index }}
              accessibilityRole="button"
            >
              <KitText style={looks[kind]}>{piece}</KitText>
            </TouchableWithoutFeedback>
          ) : (
            <KitText key={index} style={highlight?.style}>
              {piece}
            </KitText>
          ),
        )}
    </KitText>
  );
}
