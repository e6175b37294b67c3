/*
 * Shows a stop's departures in a pop-up sheet: a stack of cards for the next ones, a short
 * schedule around now and the detailed table. Two clocks feed it. The cards are counted from a
 * moment that stands still until the rider or a card's timer asks for a refresh, while the two
 * tables follow the current minute. Without a next departure only the title, the close button and
 * the detailed table remain.
 */
import { type RefObject, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { serverNow } from '@/app/time/each-second';
import { useMinute } from '@/app/time/use-each-second';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { useTranslate } from '@/i18n/translate';
import { MINUTE_MS, type TimetableTime } from '../network/departure-times';
import { StackedTimeCards } from './cards/StackedTimeCards';
import { getNext3TimesFromTime } from './next-departures';
import { DetailedTimeTable } from './schedule/DetailedTimeTable';
import { MiniTimeTableSchedule } from './schedule/MiniTimeTableSchedule';
import { modeArg, timetableTexts } from './timetable-texts';

interface Timetable {
  times: readonly TimetableTime[];
  /** The name of the stop. */
  source: string;
  mode: string;
  /** The last stop of the line, and those of all lines where the leg has a change. */
  towardsStation?: string;
  /**
   * Where this has entries, they take the place of towardsStation on the cards.
   */
  allTowardsStation?: readonly string[];
}

export interface TimetableSheetProps extends Timetable {
  sheetRef: RefObject<SheetHandle | null>;
  onDismiss?: () => void;
}

/**
 * The cards lie absolutely in their box and give it no height of their own, so it has to be set
 * here.
 */
const CARDS_HEIGHT = 204;
/** From this wait on, the seconds are of no interest. */
const LONG_WAIT_MS = 60 * MINUTE_MS;

function RoundButton({
  icon,
  labelKey,
  onPress,
}: {
  icon: 'refresh' | 'close';
  labelKey: TextKey;
  onPress: () => void;
}) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={t(labelKey)}
      testID={`timetable_${icon}`}
      eventName={`timetable_${icon}`}
      style={theme.style('w-11 h-11 items-center justify-center rounded-full bg-fill')}
    >
      <LineIcon name={icon} size={20} />
    </Pressable>
  );
}

function TimetableContent({
  times,
  source,
  mode,
  towardsStation,
  allTowardsStation = [],
  onClose,
}: Timetable & { onClose: () => void }) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // The moment from which the next departures are picked. The function itself is passed, so the
  // clock is read for the first render and not again until a refresh.
  const [refreshedAt, setRefreshedAt] = useState(serverNow);
  // Goes to the button and also to the cards, where a timer calls it some time after its departure
  // was due.
  const refresh = () => setRefreshedAt(serverNow());
  const now = useMinute();
  const departures = getNext3TimesFromTime(times, refreshedAt, mode);
  // Undefined when no departure is left, which hides the refresh button, the cards and both
  // headings.
  const [next] = departures;
  // The default steps in when the list is missing or empty. With ends A, B and C, firstEnd is A,
  // and the reduce below joins B to it and then C to that result. With no end at all firstEnd
  // stays undefined, and the cards name no direction.
  const [firstEnd = towardsStation, ...laterEnds] = allTowardsStation;
  const heading = (key: TextKey) => (
    <Text textKey={key} role="heading" type="body-5" tone="muted" style={theme.style('mt-2')} />
  );

  // The choice between seconds and whole minutes depends on the first departure and the last
  // refresh: 59 minutes ahead gives seconds on all cards, 60 gives minutes. It isn't looked at
  // again as time passes, so a card that began with minutes keeps them until the next refresh.
  return (
    <View testID="timetable" style={[theme.style('gap-2 px-4 pt-4'), { paddingBottom: bottom + 16 }]}>
      <View style={theme.style('flex-row items-center gap-2 mb-2')}>
        <Text
          textKey={timetableTexts.ModeTimetable}
          args={[modeArg(mode)]}
          role="heading"
          type="title-3"
          style={theme.style('flex-1')}
        />
        {next && <RoundButton icon="refresh" labelKey={timetableTexts.RefreshDepartures} onPress={refresh} />}
        <RoundButton icon="close" labelKey="Close" onPress={onClose} />
      </View>
      {next && (
        <>
          <View style={{ height: CARDS_HEIGHT }}>
            <StackedTimeCards
              timeTableInfoList={departures}
              source={source}
              towardsJunction={
                firstEnd &&
                [firstEnd, ...laterEnds].reduce((before, end) =>
                  t(timetableTexts.OneThenOther, [before, end]),
                )
              }
              refreshStack={refresh}
              // Without seconds the card rounds up, and could say a minute more
              // than the journey behind the sheet.
              displayTimeType={next.time - refreshedAt < LONG_WAIT_MS ? 'timer' : 'timerWithJustMins'}
            />
          </View>
          {heading(timetableTexts.AroundNow)}
          <MiniTimeTableSchedule times={times} mode={mode} now={now} />
          {heading(timetableTexts.RestOfTheDay)}
        </>
      )}
      <DetailedTimeTable times={times} mode={mode} now={now} />
    </View>
  );
}

/**
 * A stop's timetable as a sheet, opened by `sheetRef.current.present()`. Its
 * clocks run only while it is open.
 */
export function MemoizedNewTimeTableUI({ sheetRef, onDismiss, ...timetable }: TimetableSheetProps) {
  // Read through the hook so that the limit follows a rotation or a resized window: at a height of
  // 800 the sheet grows to 720, and longer content scrolls.
  const { height } = useWindowDimensions();
  return (
    <PopUpModal
      sheetRef={sheetRef}
      onDismissed={onDismiss}
      isScrollable
      borderRadius={28}
      maxDynamicContentSize={height * 0.9}
    >
      <TimetableContent {...timetable} onClose={() => sheetRef.current?.dismiss()} />
    </PopUpModal>
  );
}
