/*
 * Draws a compact card that sets one vehicle against one stop of the rider's, as up to three track
 * rows and a line of advice. The props decide which rows appear, and each row is told the track
 * colour above and below it, so the line stays joined whichever rows are left out. The advice
 * comes from `resolveBusStripNote`, fed with the same stop, count and time that the rows show.
 * While loading, names and times become shimmers, and both the advice and the row between the
 * stops are held back.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { FadeIn, FadeOut } from 'react-native-reanimated';
import { Shimmer } from '@/design/loading/Shimmer';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import type { TranslationArg } from '@/i18n/translation-args';
import { CustomMoreStops } from './more-stops-rows';
import {
  BUS_STRIP_NOTE_COLORS,
  type BusArrivalStatus,
  type BusStripNote,
  resolveBusStripNote,
} from './strip-note';
import { stripTexts as texts } from './strip-texts';
import { getDestinationLabel, StopDot, type StripMode, TrackRow, VehicleDot } from './track-parts';

export interface MiniBusTrackingProps {
  mode?: StripMode;
  /** The stop that the vehicle is at, or reaches next. */
  currentStop?: string;
  currentStopTitle?: string;
  currentStopTime?: string;
  /**
   * When false, the vehicle's row holds the advice instead of a stop, and the advice no longer
   * appears at the bottom.
   */
  showCurrentStop?: boolean;
  /**
   * The stop that matters to the rider: where they board while they wait, where they get off while they ride.
   */
  destination?: string;
  /** "BoardingStop" and "BoardingPoint" tell that the rider is still waiting. */
  destinationTitleTextKey?: AnyTextKey;
  destinationTitleArgs?: readonly TranslationArg[];
  destinationTime?: string;
  /**
   * When false, the row of stops between ends the track, with a dot of its own. The advice still
   * uses `destination`.
   */
  showDestinationRow?: boolean;
  destinationDotColor?: string;
  /** Stops between the vehicle and the destination; -1 when unknown. */
  noOfStops?: number;
  /** The same with the destination itself, for the row that says how many stops away it is. */
  stopsAway?: number;
  busArrivalStatus?: BusArrivalStatus;
  /**
   * Without it the row of stops between still shows, but can't be pressed.
   */
  handleOnPressViewDetails?(): void;
  /**
   * Takes the place of the count of stops. Null or undefined brings the count back.
   */
  renderCustomMoreStopsSection?: ReactNode;
  /**
   * Shows the row even when the count is 0 or unknown, though not while loading.
   */
  alwaysShowMoreStops?: boolean;
  moreStopsAccessibilityLabel?: string;
  nextLegMetroLineColor?: string;
  isLoading?: boolean;
  addTopPadding?: boolean;
  borderColor?: string;
}

/**
 * Finds a clock time anywhere in the text: "10:45 AM" matches by its "0:45", while "5 min"
 * doesn't. There is no `g` flag, so `test` keeps no position between calls.
 */
const CLOCK_TIME = /\d:\d\d/;
const boardingTitles: readonly unknown[] = [texts.BoardingStop, texts.BoardingPoint];

/**
 * The key makes a different message a new element, so the old one fades out and the new one fades
 * in. When only `args` change, such as the count of stops, the text is updated in place without a
 * fade.
 */
const BusStripNoteRow = ({ note: { textKey, args, tone } }: { note: BusStripNote }) => (
  <Text
    key={textKey}
    testID="bus-strip-note"
    textKey={textKey}
    args={args}
    type="body-1"
    tone={BUS_STRIP_NOTE_COLORS[tone]}
    numberOfLines={2}
    entering={FadeIn}
    exiting={FadeOut.duration(200)}
  />
);

/**
 * The title stays visible while loading; only the name and the time turn into shimmers. `!!time`
 * makes an empty time false, so that no bare string ends up inside a View.
 */
function StripStop({
  title,
  name,
  time,
  isLoading,
}: {
  title: ReactNode;
  name: string;
  time?: string;
  isLoading?: boolean;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-end gap-3 py-2')}>
      <View style={theme.style('flex-1')}>
        {title}
        {isLoading ? (
          <Shimmer width="70%" height={22} />
        ) : (
          <Text textWithoutTranslation={name} type="callout-1" numberOfLines={1} />
        )}
      </View>
      {isLoading ? (
        <Shimmer width={52} height={22} />
      ) : (
        !!time && <Text textWithoutTranslation={time} type="subhead-3" />
      )}
    </View>
  );
}

/** One vehicle against the rider's stop: where it is, the stops between, and a line of advice. */
export function MiniBusTracking(props: MiniBusTrackingProps) {
  const {
    mode = 'Bus',
    currentStop = '',
    currentStopTitle,
    destination = '',
    destinationTitleTextKey: titleKey,
  } = props;
  // `stopsAway` falls back on `noOfStops`, so it must be destructured after it. With 3 and no
  // `stopsAway` the row says 3. With neither given both are -1, which `Math.max` turns into 0 if
  // the row is forced to show.
  const {
    noOfStops = -1,
    stopsAway = noOfStops,
    showCurrentStop = true,
    showDestinationRow = true,
    isLoading,
    handleOnPressViewDetails,
  } = props;
  const theme = useTheme();
  const t = useTranslate();
  const track = theme.line;
  const showsMoreStops = !isLoading && (props.alwaysShowMoreStops || noOfStops > 0);
  const vehicle = <VehicleDot mode={mode} />;
  // Waiting or riding is told from the title key alone; any other key, or none, counts as riding.
  // With no status, 3 stops and a named stop, "10:45" gives the note with the time, while "5 min"
  // is withheld and gives the note with the count.
  const note = !isLoading && (
    <BusStripNoteRow
      note={resolveBusStripNote({
        isBoardingContext: boardingTitles.includes(titleKey),
        busArrivalStatus: props.busArrivalStatus,
        noOfStops,
        stopName: destination,
        // The note says "at", which fits neither a wait nor a distance.
        stopTime: CLOCK_TIME.test(props.destinationTime ?? '') ? props.destinationTime : undefined,
      })}
    />
  );

  // The note is placed exactly once: in the vehicle's row or below the track. Below, `pl-10`
  // equals the `w-7` mark column plus the `gap-3` of `TrackRow`, so the note lines up with the
  // stop names.
  return (
    <View
      testID="mini-bus-tracking"
      style={[
        theme.style('px-3 py-1.5 rounded-2xl border bg-surface', props.addTopPadding && 'mt-4'),
        { borderColor: props.borderColor ?? theme.line },
      ]}
    >
      <TrackRow mark={vehicle} below={track}>
        {showCurrentStop ? (
          <StripStop
            title={
              !!currentStopTitle && (
                <Text textWithoutTranslation={currentStopTitle} type="body-7" tone="muted" />
              )
            }
            name={currentStop}
            time={props.currentStopTime}
            isLoading={isLoading}
          />
        ) : (
          <View style={theme.style('min-h-11 justify-center')}>{note}</View>
        )}
      </TrackRow>
      {showsMoreStops && (
        <TrackRow
          above={track}
          below={showDestinationRow ? track : undefined}
          mark={!showDestinationRow && <StopDot />}
        >
          <Pressable
            testID="bus-strip-more-stops"
            eventName="bus-strip-more-stops"
            accessibilityRole="button"
            accessibilityLabel={props.moreStopsAccessibilityLabel}
            disabled={!handleOnPressViewDetails}
            onPress={handleOnPressViewDetails}
          >
            {props.renderCustomMoreStopsSection ?? <CustomMoreStops stopsCount={Math.max(stopsAway, 0)} />}
          </Pressable>
        </TrackRow>
      )}
      {showDestinationRow && (
        <TrackRow above={track} mark={<StopDot isLarge color={props.destinationDotColor ?? theme.success} />}>
          <StripStop
            title={getDestinationLabel(
              titleKey ? t(titleKey, props.destinationTitleArgs) : '',
              props.nextLegMetroLineColor,
            )}
            name={destination}
            time={props.destinationTime}
            isLoading={isLoading}
          />
        </TrackRow>
      )}
      {showCurrentStop && <View style={theme.style('pl-10 pb-2')}>{note}</View>}
    </View>
  );
}
