import { Image, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { colors } from '@/design/tokens/colors';

interface DriverPhotoProps {
  uri?: string;
  name?: string;
  size: number;
}

export const DriverPhoto = ({ uri, name, size }: DriverPhotoProps) => (
  <View
    accessibilityRole="image"
    accessibilityLabel={`${name ?? ''} driver avatar image`.trim()}
    style={{
      width: size,
      height: size,
      borderRadius: size / 2,
      overflow: 'hidden',
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.neutral300,
    }}
  >
    {uri ? (
      <Image source={{ uri }} style={{ width: size, height: size }} />
    ) : (
      <LineIcon name="user" size={size * 0.55} color={colors.neutral700} />
    )}
  </View>
);
