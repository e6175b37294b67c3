import { Text, type TextProps } from './Text';

export interface FittedTextProps extends Omit<TextProps, 'ref' | 'adjustsFontSizeToFit'> {
  numberOfLines: number;
  /** The smallest share of its size. */
  minimumFontScale: number;
}

/** A text that gets smaller where it would be cut. */
export const FittedText = (props: FittedTextProps) => <Text {...props} adjustsFontSizeToFit />;
