/*
 * Shows the trip's two ends as one pill over the map, each with its own press target. Both are
 * read from the store and drawn by the same `Place`, which varies the dot and how readily the name
 * gives way. A press goes to `changePlace`, which does nothing unless a ride is being chosen and
 * is not yet being booked.
 */
import { StyleSheet, View } from 'react-native';
import type { LocationObject } from '@/app/session/places';
import { selectDestination, selectSearchedSource } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { colors } from '@/design/tokens/colors';
import { floatingShadow } from '@/design/tokens/shadows';
import { type AnyTextKey, useGlimraTranslation } from '@/i18n/translate';
import { RIDE_HEADER_PILL_HEIGHT_DP } from '../sheet/estimates-sheet-stops';
import { changePlace } from './change-place';

/** Leaves the way back its place at the start of the row. */
const BACK_BUTTON_ROOM = 68;

/**
 * Both ends share spare room evenly, but not a lack of it. If two equally wide places are together
 * 50 too wide, the source gives up 40 and the destination 10.
 */
const styles = StyleSheet.create({
  pill: {
    position: 'absolute',
    start: BACK_BUTTON_ROOM,
    end: 16,
    height: RIDE_HEADER_PILL_HEIGHT_DP,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 6,
    borderRadius: RIDE_HEADER_PILL_HEIGHT_DP / 2,
    backgroundColor: colors.white,
    ...floatingShadow,
  },
  place: {
    flexGrow: 1,
    flexShrink: 1,
    height: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
  },
  /** Where both names are too long, the destination's is the one to read. */
  source: { flexShrink: 4 },
  name: { flexShrink: 1, color: colors.neutral900 },
  pickup: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.green600 },
  destination: { width: 8, height: 8, borderRadius: 2, backgroundColor: colors.red600 },
});

interface PlaceProps {
  /**
   * Also becomes part of the test id and the event name, so other values here would change both.
   */
  end: 'source' | 'destination';
  place: LocationObject;
  /**
   * The text of this key takes the place's name as its one argument.
   */
  labelKey: AnyTextKey;
}

function Place({ end, place, labelKey }: PlaceProps) {
  // An empty title counts as missing, so the subtitle steps in for it too. With neither, the name
  // is empty but the end can still be pressed.
  const name = place.title || place.subtitle || '';
  // Screen readers hear what a press does along with the name, while the pill itself shows the
  // name alone.
  const label = useGlimraTranslation(labelKey, [name]);
  return (
    <Pressable
      testID={`ride-header-${end}`}
      eventName={`ride-header-${end}`}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={() => changePlace(end)}
      style={[styles.place, end === 'source' && styles.source]}
    >
      <View style={end === 'source' ? styles.pickup : styles.destination} />
      <Text textWithoutTranslation={name} type="body-1" numberOfLines={1} style={styles.name} />
    </Pressable>
  );
}

/** From where to where, over the map while a ride is chosen. A press changes that end of the trip. */
export function PlaceHeader() {
  const theme = useTheme();
  const { top } = useSafeAreaInsets();
  const source = useAppSelector(selectSearchedSource);
  const destination = useAppSelector(selectDestination);
  // A trip without a source has no header. Without a destination the arrow goes as well, and the
  // source grows to fill the pill.
  if (!source) return null;
  return (
    <View style={[styles.pill, { top }]}>
      <Place end="source" place={source} labelKey="ChangePickupFrom" />
      {destination && (
        <>
          <LineIcon name="arrow-right" size={14} color={theme.faint} />
          <Place end="destination" place={destination} labelKey="ChangeDestinationFrom" />
        </>
      )}
    </View>
  );
}
