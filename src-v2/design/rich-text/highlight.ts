import type { StyleProp, TextStyle } from 'react-native';

interface HighlightOptions {
  /** Regular expressions. */
  keywords?: readonly string[];
  style?: StyleProp<TextStyle>;
  onPress?: () => void;
  className?: string;
}

/** Keywords and the look of what they match. */
export class Highlight {
  readonly keywords: readonly string[];
  readonly style: StyleProp<TextStyle>;
  readonly onPress: () => void;
  readonly className: string;
  /** One group for each keyword that isn't blank. */
  readonly regexSource: readonly string[];

  constructor({ keywords, style = {}, onPress = () => undefined, className = '' }: HighlightOptions = {}) {
    this.keywords = Array.isArray(keywords) ? keywords : [];
    this.style = style;
    this.onPress = onPress;
    this.className = className;
    this.regexSource = this.keywords
      .map(keyword => keyword.replaceAll('"', '').trim())
      .filter(keyword => keyword !== '')
      .map(keyword => `(${keyword})`);
  }

  /** Whether one of the keywords matches the whole piece. */
  matches(piece: string, caseSensitive = false) {
    if (this.regexSource.length === 0) return false;
    return new RegExp(`^(?:${this.regexSource.join('|')})$`, caseSensitive ? '' : 'i').test(piece);
  }
}
