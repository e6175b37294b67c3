/*
 * Draws a city bus as a group of SVG shapes, to be placed inside an `Svg` such as the one `Scene`
 * provides.
 */
import { Circle, Ellipse, G, Path } from 'react-native-svg';

/**
 * The shift of 184 puts the stripe at 188 to 370 in the scene's width of 412. Later shapes cover
 * earlier ones, so the shadow comes first.
 */
export const CityBus = () => (
  <G transform="translate(184 0)">
    <Ellipse cx={96} cy={424} rx={88} ry={7} fill="#14171F" opacity={0.35} />
    <Path
      d="M14 340h146c14 0 20 8 22 20l4 30c1 10-3 18-14 18H14c-6 0-10-4-10-10v-48c0-6 4-10 10-10z"
      fill="#F75520"
    />
    <Path d="M4 382h182v10H4z" fill="#fff" />
    <Path d="M16 350h26v22H16zM48 350h26v22H48zM80 350h26v22H80z" fill="#23304A" />
    <Path d="M114 350h20v56h-20z" fill="#8CC8EE" />
    <Path d="M142 350h18c9 0 13 6 14 13l2 13h-34z" fill="#8CC8EE" />
    <Circle cx={46} cy={408} r={15} fill="#14171F" />
    <Circle cx={46} cy={408} r={6} fill="#B2B9C7" />
    <Circle cx={152} cy={408} r={15} fill="#14171F" />
    <Circle cx={152} cy={408} r={6} fill="#B2B9C7" />
    <Path d="M180 394h7v8h-6z" fill="#FFF7D1" />
  </G>
);
