/*
 * Lays out the lower row of a trip's card: the shuttle's number on the left, the free seats on the
 * right, and the shuttle's picture between them. The two texts are flex columns around an empty
 * spacer, while the picture is placed absolutely over that spacer. Its inset is computed from the
 * same flex shares, so columns and picture have to change together.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { floatingShadow } from '@/design/tokens/shadows';
import type { DefinedTextKey } from '@/i18n/define-texts';
import { shuttleTexts as texts } from '../../shuttle-texts';
import * as layout from './trip-card-layout';

/**
 * 12 * 1.5 = 18, as high as the line of the value beside it. The drawing keeps its grid of 12 and
 * is scaled by the `viewBox`.
 */
const SEAT_ICON = 12 * layout.SEAT_ICON_SCALE;

/** A rider on a seat. */
const SeatIcon = ({ color }: { color: string }) => (
  <Svg width={SEAT_ICON} height={SEAT_ICON} viewBox="0 0 12 12" fill="none">
    <Circle cx={4.6} cy={2} r={1.6} fill={color} />
    <Path
      d="M4.6 5v2.9h3.2l1.4 3M1.6 4.4l1 5.7h4"
      stroke={color}
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);

/** The shuttle itself, and how long it takes to the rider's stop once it is under way. */
const ShuttleTripVehicleSection = ({ eta }: { eta: string }) => (
  <View pointerEvents="none" style={styles.van}>
    <Image image="shuttle_bus" style={styles.vanPicture} />
    {!!eta && (
      <View style={[styles.pill, floatingShadow]}>
        <View style={styles.dot} />
        <Text textWithoutTranslation={eta} type="sub-body-700" tone="success" numberOfLines={1} />
      </View>
    )}
  </View>
);

interface ShuttleTripFactsSectionProps {
  busTagNumber: string;
  seats: number;
  seatColor: string;
  /** Empty while nothing is known. */
  eta: string;
}

/** The shuttle's number, the shuttle and its free seats. */
export function ShuttleTripFactsSection({
  busTagNumber,
  seats,
  seatColor,
  eta,
}: ShuttleTripFactsSectionProps) {
  // An empty value drops the label too, but the column itself stays. Without it the spacer would
  // slide aside and no longer lie under the picture.
  const fact = (textKey: DefinedTextKey, alignItems: 'flex-start' | 'flex-end', value: ReactNode) => (
    <View style={[styles.side, { alignItems }]}>
      {!!value && (
        <Text textKey={textKey} type="body-7" tone="muted" numberOfLines={1} style={layout.LABEL_SM} />
      )}
      {value}
    </View>
  );
  // A long number shrinks from 14 to no less than 10.5 before it is cut.
  const value = (text: string) => (
    <Text textWithoutTranslation={text} type="callout-2" {...layout.shrinking} style={layout.VALUE} />
  );
  // For 7 seats a separate '0' is set before the '7', so the card shows 07 while the zero stays
  // hidden from screen readers. An empty `seatColor` falls back to the default.
  return (
    <View style={styles.row}>
      {fact(texts.ShuttleNo, 'flex-start', busTagNumber && value(busTagNumber))}
      <View style={{ flex: layout.VAN_CENTER_FLEX }} />
      {fact(
        texts.SeatsLeft,
        'flex-end',
        <View style={styles.seats}>
          <SeatIcon color={seatColor || layout.DEFAULT_SEAT_COLOR} />
          <View style={styles.twoDigits}>
            {/* Isn't spoken. */}
            {seats < 10 && <View aria-hidden>{value('0')}</View>}
            {value(String(seats))}
          </View>
        </View>,
      )}
      {/* Stands between the two, and last, as in the card's label. */}
      <ShuttleTripVehicleSection eta={eta} />
    </View>
  );
}

/**
 * 100 * 1 / (2 * 1 + 1.5) is about 28.6% on each side, which leaves the picture about 42.9%, the
 * spacer's share of the row. The gaps between the columns aren't counted.
 */
const VAN_INSET =
  `${(100 * layout.SIDE_COLUMN_FLEX) / (2 * layout.SIDE_COLUMN_FLEX + layout.VAN_CENTER_FLEX)}%` as const;

/**
 * The picture is taller than its row: 73 high and 18 below the row's bottom, it reaches 73 - 18 -
 * 36 = 19 above the row's top, within the gap of 28 between the card's rows. The pill starts 20
 * below the picture's top, so 1 below the row's.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: layout.FACTS_ROW_HEIGHT, gap: layout.COLUMN_GAP },
  side: { flex: layout.SIDE_COLUMN_FLEX, marginTop: -layout.FACTS_SIDE_LIFT, gap: layout.FACTS_LABEL_GAP },
  seats: { height: layout.FACTS_VALUE_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 5 },
  twoDigits: { flexDirection: 'row' },
  van: {
    position: 'absolute',
    left: VAN_INSET,
    right: VAN_INSET,
    bottom: -layout.VAN_BLEED_BOTTOM,
    height: layout.VAN_ART_HEIGHT,
    alignItems: 'center',
  },
  vanPicture: { width: '100%', height: '100%' },
  pill: {
    position: 'absolute',
    top: layout.ETA_PILL_TOP,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 5,
    height: 24,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: '#FFFFFF',
  },
  dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: layout.ETA_GREEN },
});
