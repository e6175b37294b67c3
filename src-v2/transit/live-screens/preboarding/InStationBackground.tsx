/*
 * Draws the platform screen for a rider who waits for a metro or a suburban train. Platform
 * details come first, then a hint for a change of line, the stack of departures, the ticket and
 * the timetable button. The departures follow the server's clock: the top one is looked up each
 * second and gives way to the next when its time to stay is over. The mode 'Subway' stands for
 * suburban trains and changes the platform card, the height of the stack and the way times are
 * told.
 */
import { type ReactNode, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { floatingShadow } from '@/design/tokens/shadows';
import type { WaitingStationProps } from '../../live/engine/rules/view-data';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { getMetroLineTranslationArg } from '../../modes/line-names';
import { modeOfTravel } from '../../modes/modes';
import { StackedTimeCards } from '../../timetable/cards/StackedTimeCards';
import { getNext3TimesFromTime, stayMsOf } from '../../timetable/next-departures';
import { SmartTicketButton } from '../pieces/SmartTicketButton';

const HEADER_HEIGHT = 60;

/** "3" and "3A" read "03". */
function platformLabel(platformNo: string) {
  // parseInt reads the leading digits only, so the letter of "3A" is lost while "12B" is returned
  // whole. A name such as "East" gives NaN, which isn't below 10, and is returned as it is.
  const number = Number.parseInt(platformNo, 10);
  return number < 10 ? `0${number}` : platformNo;
}

/**
 * The default colour applies when lineHex is undefined. The text on the badge is chosen to be
 * readable on whichever colour is used, so both must come from the same value. An empty direction
 * or platform number leaves out its line.
 */
function PlatformInfo({ platformNo, towards, lineHex = '#7E3878' }: WaitingStationProps) {
  const theme = useTheme();
  return (
    <View
      testID="platform-info"
      style={theme.style('flex-row items-center gap-3 p-4 rounded-3xl bg-inverse')}
    >
      <View
        style={[
          theme.style('w-11 h-11 items-center justify-center rounded-full border-2 border-onInverse'),
          { backgroundColor: lineHex },
        ]}
      >
        <Text textWithoutTranslation={platformNo} type="title-3" style={{ color: readableOn(lineHex) }} />
      </View>
      <View style={theme.style('flex-1')}>
        {!!towards && (
          <Text
            textKey={texts.TowardsDestination}
            args={[towards]}
            type="callout"
            tone="onInverse"
            numberOfLines={1}
          />
        )}
        {!!platformNo && (
          <Text
            textKey={liveTexts.PlatformNumber}
            args={[platformLabel(platformNo)]}
            type="body"
            tone="onInverse"
          />
        )}
      </View>
    </View>
  );
}

/**
 * Only the direction is shown here, not the platform number or a line colour.
 */
function SuburbanPlatformInfo({ towards }: WaitingStationProps) {
  const theme = useTheme();
  return (
    <View testID="platform-info" style={[theme.style('p-4 rounded-3xl bg-surface'), floatingShadow]}>
      <Text
        textKey={texts.TowardsDestination}
        args={[towards]}
        type="callout"
        style={theme.style('text-center')}
      />
    </View>
  );
}

function Departures({ times, mode, sourceStationName, towards, onPressCheckIn }: WaitingStationProps) {
  // A train stays on top for a while after its departure time, so that the rider can check in on it.
  const firstAt = useEachSecond(() => times.find(({ time }) => time > serverNow() - stayMsOf(mode))?.time);
  // This time matters only when firstAt is undefined, that is, when each departure is past its
  // stay. serverNow is passed uncalled, so React runs it for the first render only.
  const [refreshedAt, setRefreshedAt] = useState(serverNow);
  const isTrain = mode === 'Subway';
  // The empty case returns after the hooks, which must run in the same order on every render.
  if (times.length === 0)
    return (
      <Text
        textKey={liveTexts.StepNoDepartures}
        type="body-2"
        tone="muted"
        style={{ textAlign: 'center', paddingVertical: 48 }}
      />
    );
  // The lookup starts one second before the top departure, so that one isn't already behind the
  // starting time. With the top one at 10:00:00 it starts at 09:59:59, even if the clock says
  // 10:01.
  return (
    <View style={{ height: isTrain ? 460 : 320 }}>
      <StackedTimeCards
        variant="preboarding"
        timeTableInfoList={getNext3TimesFromTime(times, firstAt ? firstAt - 1000 : refreshedAt, mode)}
        source={sourceStationName}
        towardsJunction={towards}
        displayTimeType={isTrain ? 'timerWithJustMins' : 'timer'}
        checkIn={onPressCheckIn}
        refreshStack={() => setRefreshedAt(serverNow())}
      />
    </View>
  );
}

const SecondaryExpandCollapseTrackingButton = ({ onPress }: { onPress(): void }) => (
  <Button
    type="secondary"
    testID="platform-timetable"
    eventName="track-hide-bus-tracking-button-secondary"
    textKey={texts.Timetable}
    onPress={onPress}
  />
);

function PreboardingMetro(props: WaitingStationProps) {
  const theme = useTheme();
  const {
    mode,
    isTransitLeg,
    currentLegMetroLineColor: line,
    onPressShowTicket,
    onPressShowTimetable,
  } = props;
  // Shared by both hints. It is spread first, so the type and tone written after it on the
  // line-change hint win.
  const hint = { type: 'body', tone: 'muted', style: theme.style('text-center') } as const;
  // The line-change hint needs a transfer and a known line. The hint about the gate is for the
  // opposite case: the rider is entering, the mode has gates and there is a ticket to show.
  return (
    <>
      {mode === 'Subway' ? <SuburbanPlatformInfo {...props} /> : <PlatformInfo {...props} />}
      {isTransitLeg && !!line && (
        <Text
          {...hint}
          type="callout-1"
          tone="text"
          textKey={texts.SwitchToTheLineHereToContinueTowardsYourDestination}
          args={[getMetroLineTranslationArg(line)]}
        />
      )}
      <Departures {...props} />
      {!isTransitLeg && modeOfTravel(mode)?.hasGates && onPressShowTicket && (
        <Text {...hint} textKey={texts.ScanQRTicketAtTheEntranceGateOfTheStation} />
      )}
      <SmartTicketButton onPressViewTicket={onPressShowTicket} />
      <SecondaryExpandCollapseTrackingButton onPress={onPressShowTimetable} />
    </>
  );
}

/** The platform: where to stand, the next trains, and the ticket for the gate. */
export function InStationBackground({ children, ...props }: WaitingStationProps & { children?: ReactNode }) {
  const theme = useTheme();
  const { top, bottom } = useSafeAreaInsets();
  // The top padding is the safe area, at least 16, plus the header's height less 8: an inset of 44
  // gives 96, and none gives 68. The scroll view then adds its own small padding.
  return (
    <View style={[theme.style('flex-1 bg-page'), { paddingTop: Math.max(top, 16) + HEADER_HEIGHT - 8 }]}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[theme.style('gap-3 px-5 pt-2'), { paddingBottom: bottom }]}
      >
        {children}
        <PreboardingMetro {...props} />
      </ScrollView>
    </View>
  );
}
