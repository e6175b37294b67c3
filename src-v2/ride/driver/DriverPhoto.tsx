/*
 * Shows a driver in a round frame: the photo if there is a `uri`, otherwise the configured default
 * picture. While that one loads, an outline fills the frame, and it stays if the picture never
 * loads.
 */
import { useState } from 'react';
import { Image, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image as Picture } from '@/design/pictures/Image';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';

interface DriverPhotoProps {
  /**
   * Missing or empty leads to the default picture.
   */
  uri?: string;
  name?: string;
  size: number;
}

/** The edition's picture of a driver. An outline stands in until it has come. */
function DefaultPicture({ size }: { size: number }) {
  const theme = useTheme();
  const picture = useAppSelector(state => selectAppConfig(state).assets.driverDefaultProfileUri);
  // The picture has to be mounted to load at all, so it starts at opacity 0 and `onLoad` reveals
  // it. Its absolute position keeps it from pushing the outline off centre.
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <>
      {!isLoaded && <LineIcon name="user" size={size * 0.55} color={theme.muted} />}
      <Picture
        aria-hidden
        image={picture}
        onLoad={() => setIsLoaded(true)}
        style={{ position: 'absolute', width: size, height: size, opacity: isLoaded ? 1 : 0 }}
      />
    </>
  );
}

export const DriverPhoto = ({ uri, name, size }: DriverPhotoProps) => {
  const t = useTranslate();
  const theme = useTheme();
  // Half the size as radius, with the overflow hidden, cuts a circle: a size of 48 gives a radius
  // of 24.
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
        <DefaultPicture size={size} />
      )}
    </View>
  );
};
