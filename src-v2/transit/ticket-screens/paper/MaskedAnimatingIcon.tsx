/*
 * Draws a round, moving foil with a picture on top: the operator's image from the app config, with
 * a drawn flower as the child of that picture.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Ellipse } from 'react-native-svg';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { TiltingFoil } from '@/design/motion/TiltingFoil';
import { OwnPicture } from '@/design/pictures/OwnPicture';
import { PAPER } from '../../tickets/paper';

/**
 * OWN_PLACE is centred for this size alone, as 12 + 40 + 12 = 64. The flower follows SIZE by
 * itself through its fixed view box.
 */
const SIZE = 64;
const FOIL = ['#F6C453', '#F08BB4', '#8F8BF0', '#5CC8E8', '#7BD88F', '#F6C453'] as const;
/**
 * Six angles fill the whole turn, since an ellipse looks the same after 180 degrees.
 */
const PETALS = [0, 30, 60, 90, 120, 150];
/** Within the foil, so that this shows around any picture. */
const OWN_PLACE = { position: 'absolute', top: 12, left: 12, width: 40, height: 40 } as const;

const Flower = () => (
  <Svg width={SIZE} height={SIZE} viewBox="0 0 64 64" style={StyleSheet.absoluteFill}>
    <Circle cx={32} cy={32} r={27} fill="none" stroke={PAPER} strokeWidth={1.5} strokeDasharray="1 3" />
    {PETALS.map(angle => (
      <Ellipse
        key={angle}
        cx={32}
        cy={32}
        rx={22}
        ry={9}
        transform={`rotate(${angle} 32 32)`}
        fill="none"
        stroke={PAPER}
        strokeWidth={1}
      />
    ))}
    <Circle cx={32} cy={32} r={5} fill={PAPER} />
  </Svg>
);

/**
 * The emblem of a live ticket, with the operator's own picture if there is one. Its foil
 * moves, which a screenshot's doesn't.
 */
export function MaskedAnimatingIcon() {
  // The foil is 64 × 1.2 = 76.8 wide, and the round 62-point view around it cuts it to a circle.
  const { maskedIconUri } = useAppSelector(selectAppConfig).assets;
  return (
    <View aria-hidden testID="ticket-emblem" style={{ width: SIZE, height: SIZE }}>
      <View style={{ flex: 1, margin: 1, borderRadius: SIZE, overflow: 'hidden' }}>
        <TiltingFoil size={SIZE * 1.2} colors={FOIL} offsetDegrees={35} />
      </View>
      <OwnPicture image={maskedIconUri} style={OWN_PLACE}>
        <Flower />
      </OwnPicture>
    </View>
  );
}
