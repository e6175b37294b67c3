/*
 * Draws the rides of a leg as a column of stops with a vehicle between them, and provides the line
 * badge that the metro's switch plan uses too. Each ride contributes its first stop and its
 * vehicle; its last stop is drawn only if the next ride doesn't begin at that station. Direction
 * and number of stops come from the map entry and are left out while it is missing.
 */
import { View } from 'react-native';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { useTranslate } from '@/i18n/translate';
import { dotted } from '../../journey/LegRow';
import { planningTexts as texts } from '../../journey/planning-texts';
import { getLocationForFrfs } from '../../legs/leg-places';
import { timetableTexts } from '../../timetable/timetable-texts';
import type { JourneyMapEntry } from '../map/journey-map-data';

/** A stretch in one vehicle. */
export interface Ride {
  /** The line's name or the bus's number. */
  name: string;
  /**
   * Used as the badge's background as well, where the text colour is derived from it.
   */
  color: string;
  originStop: FRFSStationAPI;
  destinationStop: FRFSStationAPI;
  platformNumber?: string;
  mapEntry?: JourneyMapEntry;
}

function Stop({ stop, note }: { stop: FRFSStationAPI; note?: string }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-2')}>
      <View style={theme.style('w-2.5 h-2.5 rounded-full border-2 border-text')} />
      <Text textWithoutTranslation={getLocationForFrfs(stop)} type="body-1" style={theme.style('flex-1')} />
      {note && <Text textWithoutTranslation={note} type="body-5" tone="muted" />}
    </View>
  );
}

export function LineBadge({ name, color }: Pick<Ride, 'name' | 'color'>) {
  const theme = useTheme();
  return (
    <View style={[theme.style('px-2 py-0.5 rounded-md'), { backgroundColor: color }]}>
      <Text textWithoutTranslation={name} type="sub-body-700" style={{ color: readableOn(color) }} />
    </View>
  );
}

function Vehicle({ name, color, platformNumber, mapEntry }: Ride) {
  const theme = useTheme();
  const t = useTranslate();
  const towards = mapEntry?.lastStop?.name;
  // The list includes the boarding stop, so five stops make a ride of four and two make a ride of
  // one, which has its own text. Without a map entry the result is -1, and the count is left out.
  const stopCount = (mapEntry?.stops?.length ?? 0) - 1;
  // Parts that aren't known are falsy and drop out. If none is left, the line of details isn't
  // rendered.
  const details = dotted(
    towards && t(timetableTexts.TowardsStation, [towards]),
    platformNumber && t(texts.PlatformNumbered, [platformNumber]),
    stopCount > 0 && t(stopCount === 1 ? texts.OneStopRide : texts.StopsRide, [stopCount]),
  );
  return (
    <View
      style={[
        theme.style('items-start gap-1 py-2'),
        { marginStart: 4, paddingStart: 12, borderStartWidth: 2, borderColor: color },
      ]}
    >
      <LineBadge name={name} color={color} />
      {!!details && <Text textWithoutTranslation={details} type="body-4" tone="muted" />}
    </View>
  );
}

/** Where the rider gets on, changes and gets off. */
export function RideStops({ rides, boardingTime }: { rides: readonly Ride[]; boardingTime?: string }) {
  const t = useTranslate();
  return rides.map((ride, index) => {
    // Stations are compared by name, not by code, so a change between two stops of the same name
    // is drawn once. Rides A to B and B to C show A with the boarding time, B with the note to
    // change, and C. If the names differ, both stops appear. The last ride has no `next`, so its
    // destination is always drawn.
    const next = rides[index + 1];
    const isSameStation = next?.originStop.name === ride.destinationStop.name;
    return (
      <View key={ride.originStop.code}>
        <Stop stop={ride.originStop} note={index === 0 ? boardingTime : t(texts.ChangeLinesHere)} />
        <Vehicle {...ride} />
        {!(next && isSameStation) && <Stop stop={ride.destinationStop} />}
      </View>
    );
  });
}
