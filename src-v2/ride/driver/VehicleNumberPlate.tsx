/*
 * Draws a number plate in the configured style, with the country code at its start. The style
 * decides on the background and on whether the code stands in a blue band. Without a number
 * nothing is drawn, so callers can pass an empty one while no vehicle is assigned.
 */
import { StyleSheet, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { leftToRight } from '@/design/layout/left-to-right';
import { featureTailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../ride-labels';

/**
 * `HeroVehicleWithPlate` takes half of this, 15, to centre the plate on its spot in the picture,
 * so the plate must really be this high.
 */
export const VEHICLE_NUMBER_PLATE_HEIGHT = 30;

const YELLOW = '#FFD21F';
const INK = '#14171F';
/**
 * Fills the band, or colours the country code where there is no band.
 */
const BAND = '#1B4DB1';

/** A number plate as it is on the car, so that the rider finds it in the street. */
export function VehicleNumberPlate({ vehicleNumber }: { vehicleNumber: string }) {
  const t = useTranslate();
  const { licensePlateCountryCode, licensePlateStyle } = useAppSelector(selectAppConfig).uiConfig;
  // There are three looks: 'eu' is white with a band, another style ending in 'eu' is yellow with
  // a band, and the rest are yellow without one.
  const hasBand = licensePlateStyle.endsWith('eu');
  const backgroundColor = licensePlateStyle === 'eu' ? '#FFFFFF' : YELLOW;
  if (!vehicleNumber) return null;
  // The label puts a space between the characters, so that a screen reader spells them: "KA01"
  // becomes "K A 0 1".
  return (
    <View
      testID="number-plate"
      accessible
      accessibilityLabel={t(rideLabels.VehicleNumberSpelled, [[...vehicleNumber].join(' ')])}
      style={[styles.vehicleNumberContainer, { backgroundColor }, leftToRight]}
    >
      <View style={[styles.country, { backgroundColor: hasBand ? BAND : undefined }]}>
        <Text
          textWithoutTranslation={licensePlateCountryCode === 'IN' ? 'IND' : licensePlateCountryCode}
          style={[styles.countryCode, { color: hasBand ? '#FFFFFF' : BAND }]}
        />
      </View>
      <Text
        textWithoutTranslation={vehicleNumber}
        numberOfLines={1}
        style={[
          featureTailwind.style('font-geist-mono-semibold'),
          styles.vehicleNumberText,
          hasBand && styles.afterBand,
        ]}
      />
    </View>
  );
}

/**
 * The number's line height of 27 is what the borders leave of the plate: 30 less 1.5 above and
 * below. A change to one calls for a change to the others.
 */
const styles = StyleSheet.create({
  vehicleNumberContainer: {
    flexDirection: 'row',
    alignItems: 'stretch',
    height: VEHICLE_NUMBER_PLATE_HEIGHT,
    borderRadius: 7,
    borderWidth: 1.5,
    borderColor: INK,
    overflow: 'hidden',
  },
  country: { justifyContent: 'flex-end', paddingHorizontal: 4, paddingBottom: 2 },
  countryCode: { fontSize: 7, lineHeight: 9, fontWeight: '700' },
  afterBand: { paddingLeft: 6 },
  vehicleNumberText: { fontSize: 16, lineHeight: 27, color: INK, paddingRight: 8, letterSpacing: 0.2 },
});
