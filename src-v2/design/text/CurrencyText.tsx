import { type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { CURRENCY_SYMBOL } from '@/config/running-edition';
import { type TextType, textStyles } from '../styling/typography';
import { colors } from '../tokens/colors';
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
  accessible = true,
}: CurrencyTextProps) {
  const { color = colors.black } = StyleSheet.flatten([textType && textStyles[textType], textStyle]) ?? {};
  const pieces = text.split(SYMBOLS).map((piece, position) => ({ piece, position }));
  return (
    <Text type={textType} style={textStyle} numberOfLines={numberOfLines} accessible={accessible}>
      {pieces.map(({ piece, position }) =>
        piece ? (
          <Text
            key={position}
            textWithoutTranslation={piece === '₹' ? CURRENCY_SYMBOL.value : piece}
            style={SYMBOLS.test(piece) ? [{ color }, currencyStyle] : { color }}
          />
        ) : null,
      )}
    </Text>
  );
}
