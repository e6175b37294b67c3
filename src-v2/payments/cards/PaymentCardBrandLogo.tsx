/*
 * Picks a picture for a way to pay by its brand name, whatever its case. Tiles with a symbol are
 * looked up first, then the drawn card marks, and an unknown brand gets a plain grey card. The
 * small helpers draw in the same 48 by 29 units, and the Svg scales them to the size asked for.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import Svg, { Circle, Path, Rect, Text as SvgText } from 'react-native-svg';
import { Text } from '@/design/text/Text';

/**
 * The half-unit inset keeps the one-unit stroke inside the box: it runs from 0 to 48 across and
 * from 0 to 29 down.
 */
const plate = (fill: string) => (
  <Rect x={0.5} y={0.5} width={47} height={28} rx={5} fill={fill} stroke="#0000001A" />
);

/**
 * SVG sets text by its baseline, so this shifts it below the middle at 14.5 to look centred. At
 * size 13 the baseline is 14.5 + 4.68 = 19.18.
 */
const word = (text: string, fontSize: number, fill = '#FFFFFF') => (
  <SvgText
    x={24}
    y={14.5 + fontSize * 0.36}
    textAnchor="middle"
    fontFamily="sans-serif"
    fontWeight="800"
    fontSize={fontSize}
    fill={fill}
  >
    {text}
  </SvgText>
);

/**
 * Three bands start at 6, 18 and 30 and end at 42, which centres them in 48. The colour is also
 * the key, so the colours of one mark must differ.
 */
const bands = (...fills: string[]) =>
  fills.map((fill, position) => (
    <Rect key={fill} x={6 + position * 12} y={5} width={12} height={19} rx={2.5} fill={fill} />
  ));

/** Each brand's colours and name, drawn in a box of 48 by 29. */
const marks = new Map<string, [ground: string, mark: ReactNode]>(
  Object.entries({
    visa: ['#1A1F71', word('VISA', 13)],
    amex: ['#016FD0', word('AMEX', 12)],
    diners: ['#004A97', word('Diners', 11)],
    discover: ['#C8530B', word('Discover', 9)],
    eftpos_au: ['#31125E', word('eftpos', 11)],
    jcb: [
      '#FFFFFF',
      <>
        {bands('#0E4C96', '#CC1F36', '#007B40')}
        {word('JCB', 13)}
      </>,
    ],
    unionpay: [
      '#FFFFFF',
      <>
        {bands('#D10429', '#022E64', '#076F74')}
        {word('UnionPay', 7)}
      </>,
    ],
    mastercard: [
      '#16171A',
      <>
        <Circle cx={19} cy={14.5} r={8.5} fill="#EB001B" />
        <Circle cx={29} cy={14.5} r={8.5} fill="#F79E1B" fillOpacity={0.9} />
      </>,
    ],
  }),
);
const plainCard = <Path d="M.5 7h47v5H.5zM6 19h12v3H6z" fill="#8B98AA" />;

const tiles = new Map([
  ['upi', { backgroundColor: '#6C5CE7', symbol: '📱' }],
  ['wallet', { backgroundColor: '#00B894', symbol: '💰' }],
  ['netbanking', { backgroundColor: '#0984E3', symbol: '🏦' }],
]);

interface PaymentCardBrandLogoProps {
  cardBrand: string;
  width?: number;
  height?: number;
  aspectRatio?: number;
}

/** The picture beside a saved way to pay. Screen readers skip it: the text beside it names the brand. */
export function PaymentCardBrandLogo({
  cardBrand,
  width = 48,
  height = 48,
  aspectRatio = 1.66,
}: PaymentCardBrandLogoProps) {
  // The keys of both maps are in lower case, so 'Visa' and 'VISA' find the same mark.
  const brand = cardBrand.toLowerCase();
  const box = { width, height, alignItems: 'center', justifyContent: 'center' } as const;
  const tile = tiles.get(brand);
  // A tile fills the whole width and height; the aspect ratio applies to the card marks alone.
  if (tile) {
    return (
      <View aria-hidden style={[box, { borderRadius: 8, backgroundColor: tile.backgroundColor }]}>
        <Text textWithoutTranslation={tile.symbol} type="title-3" numberOfLines={1} />
      </View>
    );
  }
  const [ground, mark] = marks.get(brand) ?? ['#E4E9F0', plainCard];
  // By default the drawing is 48 wide and 48 / 1.66, about 28.9, high, centred in the square box.
  // A smaller height caps it: with 20, it is 20 high.
  return (
    <View aria-hidden style={box}>
      <Svg width={width} height={Math.min(height, width / aspectRatio)} viewBox="0 0 48 29">
        {plate(ground)}
        {mark}
      </Svg>
    </View>
  );
}
