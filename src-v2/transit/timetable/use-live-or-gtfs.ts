import { useRef } from 'react';
import type { ApiEnum } from '@/api/enums/api-enums';
import { navigate, popTo } from '@/app/routes/navigate';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import type { BusTrackingParams } from '../buses/tracking-params';
import type { TimetableTime } from '../network/departure-times';

/**
 * Opens the buses of a route on the map or, if only the timetable is known, its departures in a sheet. The
 * caller renders that sheet with the returned ref, since a journey may have several bus legs.
 */
export function useLiveOrGTFS(tracking: BusTrackingParams) {
  const timeTableBottomSheetModalRef = useRef<SheetHandle>(null);
  const open = tracking.fromJourneyInfoScreen ? navigate : popTo;
  const handleLiveOrGTFS = (times: readonly TimetableTime[], source?: ApiEnum<'SourceType'>) => {
    if (source !== 'GTFS') open('busTracking', { ...tracking, searchType: 'route', vehicleType: 'BUS' });
    else if (times.length > 0) timeTableBottomSheetModalRef.current?.present();
  };
  return { handleLiveOrGTFS, timeTableBottomSheetModalRef };
}
