import type { ApiEnum } from '@/api/enums/api-enums';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { getTimeTableTimes, type TimetableTime } from './departure-times';

/**
 * Where a press on a bus route's departures leads: to its buses on the map, unless only its timetable is known or the
 * screen has no tracking to open. The screen draws the timetable sheet under `timeTableBottomSheetModalRef`.
 */
export function useLiveOrGTFS({ openTracking }: { openTracking?: () => void } = {}) {
  const { timeTableBottomSheetModalRef } = useRefsContext();
  const handleLiveOrGTFS = (times: readonly TimetableTime[], source?: ApiEnum<'SourceType'>) => {
    if (source !== 'GTFS' && openTracking) openTracking();
    else if (times.length > 0) timeTableBottomSheetModalRef.current?.present();
  };
  return { handleLiveOrGTFS, getTimeTableTimes };
}
