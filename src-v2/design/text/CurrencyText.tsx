import { Text as KitText, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { type TextType, textStyles } from '../styling/typography';
import { useTheme } from '../theme/theme';
import { tamilLineHeightFix } from './script-line-height';
import { Text } from './Text';

const SYMBOLS = /([₹€$])/;

interface CurrencyTextProps {
  text: string;
  textType?: TextType;
  textStyle?: StyleProp<TextStyle>;
  /** The style of the currency's sign alone. */
  currencyStyle?: StyleProp<TextStyle>;
  numberOfLines?: number;
  accessible?: boolean;
}

/** A price whose sign has a style of its own. "₹" stands for the running edition's sign. */
export function CurrencyText({
  text,
  textType,
  textStyle,
  currencyStyle,
  numberOfLines,
  accessible,
}: CurrencyTextProps) {
  const theme = useTheme();
  const shown = StyleSheet.flatten([textType && textStyles[textType], textStyle]) ?? {};
  const { color = theme.text } = shown;
  const lineHeight = tamilLineHeightFix(shown, text, numberOfLines !== undefined);
  const pieces = text.split(SYMBOLS).map((piece, position) => ({ piece, position }));
  return (
    <Text
      type={textType}
      style={[textStyle, lineHeight]}
      numberOfLines={numberOfLines}
      accessible={accessible}
    >
      {pieces.map(({ piece, position }) =>
        piece ? (
          // The kit's own text: the sign stays with its number in languages that are read from the right.
          <KitText
            key={position}
            allowFontScaling={false}
            style={SYMBOLS.test(piece) ? [{ color }, currencyStyle] : { color }}
          >
            {piece === '₹' ? CURRENCY_SYMBOL.value : piece}
          </KitText>
        ) : null,
      )}
    </Text>
  );
}
