/*
 * Builds the row that bus, metro and train legs have in common, from the rides and links their own
 * cells prepare. The stops, the next departures, the links and the timetable sheet all draw on the
 * same leg and times. Values that depend on the clock are worked out again each second. The sheet
 * is opened through a ref, which is either the caller's or one made here, so the sheet and
 * whatever opens it have to use the same one.
 */
import { type RefObject, useRef } from 'react';
import { View } from 'react-native';
import { useEachSecond } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatTimeFromSeconds } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { transitTypeOfLeg } from '../../journey/journey-summary';
import { dotted, type LegLink, LegLinks, LegRow } from '../../journey/LegRow';
import { planningTexts as texts } from '../../journey/planning-texts';
import { formatArrivalTime } from '../../journey/time-texts';
import { getJourneyLegDestination } from '../../legs/leg-places';
import { tierNameOf } from '../../legs/leg-signature';
import { MODES } from '../../modes/modes';
import { removeWordBuses } from '../../modes/tier-names';
import { formatTime, getNextTwoTimes, type TimetableTime } from '../../network/departure-times';
import { MemoizedNewTimeTableUI } from '../../timetable/TimetableSheet';
import { legsFareText } from '../journey-fares';
import type { TransitCellProps } from './leg-cell-props';
import { type Ride, RideStops } from './RideStops';

interface TransitLegCellProps extends TransitCellProps {
  rides: readonly Ride[];
  /**
   * Entries may be `false`, so a cell can write its condition straight into the list.
   */
  links: readonly (LegLink | false)[];
  note?: string | false;
  /** When the tracked vehicles come. The timetable is shown only while there are none. */
  liveTimes?: readonly TimetableTime[];
  /** The timetable's sheet, from a cell that also opens it by itself. */
  timetableRef?: RefObject<SheetHandle | null>;
  /** Without it, a press on the next departures opens the timetable. */
  onDeparturesPress?(): void;
}

interface NextDeparturesProps {
  times: readonly TimetableTime[];
  liveTimes: readonly TimetableTime[];
  onPress(): void;
}

function NextDepartures({ times, liveTimes, onPress }: NextDeparturesProps) {
  const theme = useTheme();
  // Asked each second, so when the last live time has passed the row falls back to the timetable,
  // with another icon, text and tone.
  const isLive = useEachSecond(() => getNextTwoTimes(liveTimes).length > 0);
  const nextTwoArrivalTimes = useEachSecond(() =>
    getNextTwoTimes(isLive ? liveTimes : times)
      .map(formatArrivalTime)
      .join(', '),
  );
  // Works both as the text's tone and as the key of the icon's colour in the theme.
  const tone = isLive ? 'success' : 'muted';
  // With no departure left the joined text is empty and the row disappears. This return has to
  // stay below the hooks, which must run on every render.
  if (!nextTwoArrivalTimes) return null;
  return (
    <Pressable
      testID="leg-departures"
      eventName="leg-departures"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center self-start gap-1.5')}
    >
      <LineIcon name={isLive ? 'wifi' : 'clock'} size={15} color={theme[tone]} />
      <Text
        textKey={isLive ? texts.LiveDepartures : texts.NextDepartures}
        args={[nextTwoArrivalTimes]}
        type="body-5"
        tone={tone}
      />
    </Pressable>
  );
}

/** What the cells of bus, metro and train legs share: stops, next departures and the timetable. */
export function TransitLegCell({
  legInfo,
  isDataLoading,
  times,
  boardsAt,
  rides,
  links,
  note,
  liveTimes = [],
  timetableRef,
  onDeparturesPress,
}: TransitLegCellProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Created even if the caller passes a ref, because a hook can't be called conditionally.
  const ownRef = useRef<SheetHandle>(null);
  const timetable = timetableRef ?? ownRef;
  const type = transitTypeOfLeg(legInfo);
  // The first ride stands for the whole leg: it gives the row its colour and the timetable its
  // source station.
  const [first] = rides;
  // Rides whose last stop isn't known are dropped, so this can be shorter than `rides` and its
  // indexes needn't match. Two known directions go to the sheet as a list as well; a single one
  // goes only as `towardsStation`.
  const towards = rides.flatMap(ride => ride.mapEntry?.lastStop?.name ?? []);

  // NaN is falsy, so an unknown departure leaves the first stop without a time instead of printing
  // an invalid one.
  const departure = useEachSecond(boardsAt);

  // The link is listed only if there are times, but its `onPress` also serves the departures line
  // when the cell brings no handler. The ref is empty until the sheet has mounted, hence the
  // optional call.
  const timetableLink = {
    textKey: texts.LegTimetable,
    testID: 'leg-timetable',
    onPress: () => timetable.current?.present(),
  };
  // The sheet is rendered even without times, so a cell that holds its ref can open it regardless.
  // While the leg is loading, the links are disabled.
  return (
    <LegRow
      order={legInfo.order}
      type={type}
      title={t(texts.RideToPlace, [t(MODES[type].label), getJourneyLegDestination(legInfo)])}
      subtitle={dotted(
        !!legInfo.estimatedDuration && formatTimeFromSeconds(legInfo.estimatedDuration, true),
        removeWordBuses(tierNameOf(legInfo)),
        note,
      )}
      fare={legsFareText([legInfo])}
      color={first?.color}
      isLoading={isDataLoading}
    >
      <View style={theme.style('p-3 rounded-2xl bg-page')}>
        <RideStops rides={rides} boardingTime={departure ? formatTime(departure) : undefined} />
      </View>
      <NextDepartures
        times={times}
        liveTimes={liveTimes}
        onPress={onDeparturesPress ?? timetableLink.onPress}
      />
      <LegLinks links={[...links, times.length > 0 && timetableLink]} isDisabled={isDataLoading} />
      <MemoizedNewTimeTableUI
        sheetRef={timetable}
        times={times}
        mode={legInfo.travelMode}
        source={first?.originStop.name ?? ''}
        towardsStation={towards[0]}
        allTowardsStation={towards.length > 1 ? towards : undefined}
      />
    </LegRow>
  );
}
