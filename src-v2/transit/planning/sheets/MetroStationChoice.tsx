/*
 * Lets the rider move the entry and exit station of a metro leg one station at a time. Each line's
 * stops are first put in the direction of travel, so that the next button means further along the
 * ride. Entry moves along the first line and exit along the last, each held in state as an index
 * into its line's stations. Confirming sends the two station codes, or just closes the sheet if
 * neither has moved.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { FRFSStationAPI } from '@/api/entities/transit/transit-stops';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import type { LegSheetProps } from '../../journey/changes/leg-sheet-props';
import { planningTexts as texts } from '../../journey/planning-texts';
import type { JourneyMapEntry } from '../map/journey-map-data';

interface StationStepperProps {
  side: 'source' | 'destination';
  labelKey: TextKey;
  stations: readonly FRFSStationAPI[];
  index: number;
  /** The first and the last index that can be chosen. */
  range: readonly [number, number];
  handleStopChange(index: number): void;
}

function StationStepper({ side, labelKey, stations, index, range, handleStopChange }: StationStepperProps) {
  const theme = useTheme();
  const t = useTranslate();
  const step = (by: 1 | -1) => {
    const testID = `metro-${side}-${by > 0 ? 'next' : 'prev'}`;
    // Tests the index that a press would lead to, so a press can't leave the range, both ends of
    // which can be chosen.
    const isAtEnd = index + by < range[0] || index + by > range[1];
    return (
      <Pressable
        testID={testID}
        eventName={testID}
        accessibilityRole="button"
        accessibilityLabel={t(by > 0 ? texts.StationAfter : texts.StationBefore, [t(labelKey)])}
        disabled={isAtEnd}
        onPress={() => handleStopChange(index + by)}
        style={theme.style(
          'w-11 h-11 items-center justify-center rounded-full bg-fill',
          isAtEnd && 'opacity-40',
        )}
      >
        <LineIcon name={by > 0 ? 'arrow-right' : 'arrow-left'} size={20} />
      </Pressable>
    );
  };
  return (
    <View style={theme.style('flex-row items-center gap-2 p-3 rounded-[20px] bg-surface')}>
      {step(-1)}
      <View aria-live="polite" style={theme.style('flex-1 items-center')}>
        <Text textKey={labelKey} type="body-4" tone="muted" />
        <Text
          textWithoutTranslation={stations[index]?.name}
          type="callout"
          style={theme.style('text-center')}
        />
      </View>
      {step(1)}
    </View>
  );
}

/** A line's stations in the direction of travel, and where the rider gets on and off among them. */
function along({ fullStopsList = [], stops = [] }: Partial<JourneyMapEntry> = {}) {
  // Gives -1 for a stop that isn't in the list.
  const placeIn = (list: FRFSStationAPI[], stop?: FRFSStationAPI) =>
    list.findIndex(({ code }) => code === stop?.code);
  // The full list may run against the ride. For a list A, B, C, D and a ride D, C, B, place 3 is
  // greater than 1, so the list becomes D, C, B, A, with the ride from 0 to 2.
  const isReversed = placeIn(fullStopsList, stops[0]) > placeIn(fullStopsList, stops.at(-1));
  // Copied first, because reverse works in place and would turn round the list that the map data
  // holds.
  const stations = isReversed ? [...fullStopsList].reverse() : fullStopsList;
  return { stations, from: placeIn(stations, stops[0]), to: placeIn(stations, stops.at(-1)) };
}

const codeOf = (station?: FRFSStationAPI) => station?.parentStopCode ?? station?.code;

/** Moves where a metro leg begins and ends, station by station along its lines. */
export function MetroStationChoice({
  leg,
  mpDispatch,
  mapEntries = [],
}: Omit<LegSheetProps, 'journeyId'> & { mapEntries?: readonly JourneyMapEntry[] }) {
  // On a single line both come from the same entry. With no entries the indexes are -1, which
  // disables all the step buttons, and confirming merely closes.
  const [firstLine, lastLine] = [along(mapEntries[0]), along(mapEntries.at(-1))];
  const [entry, setEntry] = useState(firstLine.from);
  const [exit, setExit] = useState(lastLine.to);
  // On one line the two indexes count along the same list and limit each other: with six stations,
  // entry 1 and exit 4, entry may be 0 to 3 and exit 2 to 5. On several lines, each is limited by
  // where the ride leaves the first line or joins the last.
  const isOneLine = mapEntries.length === 1;

  const confirm = () => {
    if (entry === firstLine.from && exit === lastLine.to) return mpDispatch({ type: 'CLOSE_SHEET' });
    const stations = {
      newSourceStopCode: codeOf(firstLine.stations[entry]),
      newDestinationStopCode: codeOf(lastLine.stations[exit]),
    };
    mpDispatch({ type: 'CONFIRM_METRO_ROUTE', legOrder: leg.order, stations });
  };
  return (
    <SheetFrame titleKey={texts.ChangeStations} testID="metro-stations">
      <StationStepper
        side="source"
        labelKey={texts.EntryStation}
        stations={firstLine.stations}
        index={entry}
        range={[0, (isOneLine ? exit : firstLine.to) - 1]}
        handleStopChange={setEntry}
      />
      <StationStepper
        side="destination"
        labelKey={texts.ExitStation}
        stations={lastLine.stations}
        index={exit}
        range={[(isOneLine ? entry : lastLine.from) + 1, lastLine.stations.length - 1]}
        handleStopChange={setExit}
      />
      <Button textKey={texts.Confirm} testID="metro-stations-confirm" onPress={confirm} />
    </SheetFrame>
  );
}
