import { StyleSheet, View } from 'react-native';
import Svg, { Defs, Mask, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { Image } from '@/design/pictures/Image';

const GRID = Array.from({ length: 24 }, (_, i) => `M${i * 20} 0V200M0 ${i * 20}H480`).join('');

/** Whom the insurance is for, on light blue with a grid that fades outward from the top. */
export const FamilyPhotoCard = () => (
  <View aria-hidden pointerEvents="none" style={styles.card}>
    <Svg width="100%" height="100%" style={StyleSheet.absoluteFill}>
      <Defs>
        <RadialGradient id="fade" cx="50%" cy="0%" r="75%">
          <Stop offset="0" stopColor="#FFFFFF" />
          <Stop offset="1" stopColor="#000000" />
        </RadialGradient>
        <Mask id="fading">
          <Rect width="100%" height="100%" fill="url(#fade)" />
        </Mask>
      </Defs>
      <Path d={GRID} stroke="#A9CBEF" strokeWidth={1} mask="url(#fading)" />
    </Svg>
    <Image image="fundraising_family" resizeMode="cover" style={StyleSheet.absoluteFill} />
  </View>
);

const styles = StyleSheet.create({
  card: {
    height: 150,
    borderRadius: 20,
    borderWidth: 3,
    borderColor: '#FFFFFF',
    backgroundColor: '#DDEDFC',
    overflow: 'hidden',
  },
});
