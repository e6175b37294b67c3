/*
 * Draws a street scene across the window's width, with a badge and a car laid over it. The scene
 * uses a fixed view box, and the badge's top margin and the car's box are fractions of the drawn
 * size, so they keep their places when the width changes. Screen readers get it as one image.
 */
import { useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Path, Rect } from 'react-native-svg';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';

const footerTexts = defineTexts({ madeInFinland: 'Made in Finland' });

/**
 * The same proportions as BOX, so the scene fills its view without gaps. A window 393 wide gives a
 * height of 261.
 */
const HEIGHT_PER_WIDTH = 87 / 131;
const BOX = { width: 131, height: 87 };

/**
 * Measured in units of the view box, not in screen points. The x also serves as the React key, so
 * two houses can't share one.
 */
const houses: [x: number, width: number, height: number, color: string][] = [
  [4, 14, 24, '#B9CBE4'],
  [20, 10, 34, '#A6BBDA'],
  [31, 16, 20, '#C6D5EA'],
  [84, 12, 30, '#A6BBDA'],
  [97, 15, 22, '#B9CBE4'],
  [113, 12, 36, '#C6D5EA'],
];
/**
 * Where the road begins. In SVG y grows downwards, so a house 24 high starts at 70 - 24 = 46 and
 * stands on the road's edge.
 */
const GROUND = 70;

/** Some translations end in a year, which the badge leaves out. */
const placeIn = (text: string) => text.replace(/\s*\d{4}\s*$/, '').toUpperCase();

/** Ends the Ferrox home screen with a quiet street. */
export function FooterFerrox() {
  const t = useTranslate();
  const { width } = useWindowDimensions();
  const height = width * HEIGHT_PER_WIDTH;
  // The label keeps the whole translation, while the badge shows it through placeIn: "Made in
  // Finland 2020" would become "MADE IN FINLAND".
  const madeIn = t(footerTexts.madeInFinland);
  // Being accessible as a whole, the view is read by its label, and the badge isn't read a second
  // time.
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={madeIn} style={{ width, height }}>
      <Svg width={width} height={height} viewBox={`0 0 ${BOX.width} ${BOX.height}`}>
        <Circle cx={66} cy={46} r={13} fill="#FFE3A3" />
        <Path d="M0 62q20-14 44-6t46-2t41 4v29H0z" fill="#DCE8DD" />
        {houses.map(([x, wide, high, color]) => (
          <Rect key={x} x={x} y={GROUND - high} width={wide} height={high} rx={1.5} fill={color} />
        ))}
        <Path d="M0 70h131v17H0z" fill="#5B6577" />
        <Path d="M4 79h12M28 79h12M52 79h12M76 79h12M100 79h12" stroke="#FFFFFF" strokeWidth={1} />
      </Svg>
      <View style={{ position: 'absolute', inset: 0, alignItems: 'center' }}>
        <View
          style={{
            marginTop: height * 0.14,
            paddingHorizontal: 14,
            paddingVertical: 6,
            borderRadius: 16,
            backgroundColor: '#14171F',
          }}
        >
          <Text
            textWithoutTranslation={placeIn(madeIn)}
            type="sub-body-700"
            style={{ color: '#FFFFFF', letterSpacing: 1.5 }}
          />
        </View>
      </View>
      <DrawnImage
        name="sedan"
        resizeMode="contain"
        style={{
          position: 'absolute',
          left: width * 0.36,
          bottom: height * 0.11,
          width: width * 0.26,
          height: height * 0.2,
        }}
      />
    </View>
  );
}
