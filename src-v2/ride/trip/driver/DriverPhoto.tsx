/*
 * Draws a round picture of the driver, or a user icon on a filled background where there is no
 * uri.
 */
import { Image, View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../../ride-labels';

interface DriverPhotoProps {
  uri?: string;
  name?: string;
  size: number;
}

/**
 * The outer view carries the accessible name in both cases and cuts the square image to a circle.
 * A size of 48 gives a radius of 24 and an icon of 26.4. The label is trimmed because a missing
 * name can leave a space at its end.
 */
export const DriverPhoto = ({ uri, name, size }: DriverPhotoProps) => {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      accessibilityRole="image"
      accessibilityLabel={t(rideLabels.DriverAvatarImage, [name]).trim()}
      style={{
        width: size,
        height: size,
        borderRadius: size / 2,
        overflow: 'hidden',
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: theme.fill,
      }}
    >
      {uri ? (
        <Image source={{ uri }} style={{ width: size, height: size }} />
      ) : (
        <LineIcon name="user" size={size * 0.55} color={theme.muted} />
      )}
    </View>
  );
};
