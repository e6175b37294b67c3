/*
 * Picks the picture for a cancellation and draws it. The hook draws a random number once and, with
 * the remote configuration and the vehicle, turns it into an image name; the component then takes
 * that name and shows either one of the app's own drawings or an animated image. The two are
 * joined only through the name, which the caller passes along.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectNewFeatureFlags } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedImage } from '@/design/pictures/AnimatedImage';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { findDrawnPicture } from '@/design/pictures/drawn-picture-names';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { feeTexts } from './cancellation-texts';

type Images = ReturnType<typeof selectNewFeatureFlags>['customerCancellationConfig'];

/**
 * A variant that is in neither this list nor the next gets the cab picture, so a new kind of auto
 * or bike has to be added here to get its own.
 */
const autos = ['AUTO_PLUS', 'AUTO_RICKSHAW', 'E_RICKSHAW', 'EV_AUTO_RICKSHAW'];
const bikes = ['BIKE', 'DELIVERY_BIKE', 'BIKE_PLUS'];

/** `draw` runs from 0 to 100: that share of the riders sees the general picture, the others their vehicle. */
export function cancellationImageOf(images: Images, draw: number, vehicleVariant = '') {
  // Comes before the vehicle is looked at. With a share of 40, a draw of 40 still gives the
  // general picture, and a draw of 41 for "BIKE_PLUS" goes on to the bike.
  if (draw <= images.cancellationStaggerPct) return images.img_c;
  if (autos.includes(vehicleVariant)) return images.img_auto;
  return bikes.includes(vehicleVariant) ? images.img_bike : images.img_cab;
}

/** Draws the rider's picture, once for as long as the caller is shown. */
export function useCancellationImage(vehicleVariant?: string) {
  const { customerCancellationConfig } = useAppSelector(selectNewFeatureFlags);
  // The function runs at the first render only. Drawing in the render itself could swap the
  // picture at any update. The configuration and the vehicle are still read each time, so a change
  // in those can lead to another picture.
  const [draw] = useState(() => Math.random() * 100);
  return cancellationImageOf(customerCancellationConfig, draw, vehicleVariant);
}

/** The picture beside what a cancellation costs. Where that is nothing, screen readers pass it over. */
export function CancellationRideImage({ image, isFree = false }: { image: string; isFree?: boolean }) {
  const theme = useTheme();
  const t = useTranslate();
  // Decides between the two branches below: a name with a drawing gets it with a clock badge, and
  // any other goes on unchanged to `AnimatedImage`.
  const drawn = findDrawnPicture(image);
  return (
    <View
      accessible={!isFree}
      aria-hidden={isFree}
      role="img"
      accessibilityLabel={t(feeTexts.CancellationFeeWarning)}
      style={[theme.style('w-full rounded-2xl overflow-hidden'), { aspectRatio: 16 / 9 }]}
    >
      {drawn ? (
        <View style={theme.style('flex-1 items-center justify-center bg-warningSoft')}>
          <View style={{ width: '62%', height: '66%' }}>
            <DrawnPicture name={drawn} />
            <View
              style={theme.style(
                'absolute -top-2 -right-4 w-12 h-12 rounded-full bg-warning items-center justify-center',
              )}
            >
              <LineIcon name="clock" size={26} color={theme.onInverse} />
            </View>
          </View>
        </View>
      ) : (
        <AnimatedImage image={image} resizeMode="contain" style={{ flex: 1 }} />
      )}
    </View>
  );
}
