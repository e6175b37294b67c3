/*
 * Feeds made-up departures to the timetable views. `dayOf` builds the times from midnight by the
 * server's clock; `Platform` picks the next ones for its stacked cards, while `Opener` hands the
 * whole list to a sheet.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { serverNow } from '@/app/time/each-second';
import { Button } from '@/design/button/Button';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { MINUTE_MS, midnightOf } from '@/transit/network/departure-times';
import { StackedTimeCards } from '@/transit/timetable/cards/StackedTimeCards';
import { getNext3TimesFromTime } from '@/transit/timetable/next-departures';
import { MemoizedNewTimeTableUI } from '@/transit/timetable/TimetableSheet';
import { Specimens } from '../Specimens';

/** A day with departures every `headway` minutes, and half as many before seven and after eight at night. */
function dayOf(headway: number) {
  const times = [];
  // Runs for 25 hours, so that late in the evening there are still departures ahead, past
  // midnight. With a headway of 15 the steps are 30 minutes until 7:00, 15 until 20:00, then 30
  // again. The step is chosen from the minute it starts at: with a headway of 4, 6:56 is followed
  // by 7:04 and then 7:08.
  for (
    let minute = 0;
    minute < 25 * 60;
    minute += minute < 7 * 60 || minute >= 20 * 60 ? 2 * headway : headway
  ) {
    times.push({ id: String(minute), time: midnightOf(serverNow()) + minute * MINUTE_MS });
  }
  return times;
}

/**
 * Without a headway the sheet gets an empty list, to show a line with no departures. A headway of
 * 0 counts as none too, which keeps `dayOf` from a loop that would never advance.
 */
function Opener({ name, mode, headway }: { name: string; mode: string; headway?: number }) {
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      <Button
        type="secondary"
        text={name}
        testID={`timetable-${name}`}
        onPress={() => sheet.current?.present()}
      />
      <MemoizedNewTimeTableUI
        sheetRef={sheet}
        mode={mode}
        times={headway ? dayOf(headway) : []}
        source="MG Road"
        towardsStation="Whitefield"
      />
    </>
  );
}

function Platform({ mode, isNightMode }: { mode: string; isNightMode?: boolean }) {
  // `serverNow` is passed uncalled, so React runs it for the first render alone. After that the
  // time stands still until the cards call `refresh`, and the next departures are then picked from
  // the new time.
  const [now, setNow] = useState(serverNow);
  const refresh = () => setNow(serverNow());
  return (
    <View style={{ height: isNightMode ? 280 : 480 }}>
      <StackedTimeCards
        variant="preboarding"
        timeTableInfoList={getNext3TimesFromTime(dayOf(12), now, mode)}
        source="Cantonment"
        towardsJunction="Whitefield"
        displayTimeType={mode === 'Subway' ? 'timerWithJustMins' : 'timer'}
        isNightMode={isNightMode}
        refreshStack={refresh}
        checkIn={refresh}
      />
    </View>
  );
}

export const Timetables = () => (
  <>
    <Specimens title="On the platform">
      <Platform mode="Subway" />
      <Platform mode="Metro" isNightMode />
    </Specimens>
    <Specimens title="Sheets">
      <Opener name="Metro" mode="Metro" headway={4} />
      <Opener name="Bus" mode="Bus" headway={15} />
      <Opener name="None" mode="Subway" />
    </Specimens>
  </>
);
