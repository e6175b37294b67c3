import { LinearGradient } from 'expo-linear-gradient';
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { lazyPart } from '@/app/routes/lazy-screen';
import type { LocationObject } from '@/app/session/places';
import {
  selectBottomSheetStage,
  selectSearchedSource,
  selectSearchedStops,
} from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { onClickDestination } from '../map/change-place';
import type { RideSchedule } from '../time/schedule-for';
import { RideHeaderPill } from './RideHeaderPill';

const MapFocusFlow = lazyPart(async () => (await import('../map/MapFocusFlow')).MapFocusFlow);

/** Room for the back button at the start of the row. */
const BACK_BUTTON_ROOM = 66;

const getTitle = (place?: LocationObject | null) => place?.title || place?.subtitle;

/** Tints the top of the map, so that what floats there stands out. */
const MapTopGradient = () => (
  <LinearGradient
    aria-hidden
    pointerEvents="none"
    colors={['#9AD0FB', 'rgba(245, 245, 245, 0)']}
    locations={[2 / 151, 1]}
    style={{ position: 'absolute', top: 0, left: 0, right: 0, height: 151 }}
  />
);

/** The pill's place at the top. Without its time part the pill is `centered`. */
function RideHeaderDock({ centered, children }: { centered: boolean; children: ReactNode }) {
  const { top } = useSafeAreaInsets();
  const end = centered ? BACK_BUTTON_ROOM : 16;
  return (
    <View pointerEvents="box-none" style={{ position: 'absolute', top, start: BACK_BUTTON_ROOM, end }}>
      {children}
    </View>
  );
}

interface SearchedPlacesHeaderProps {
  /** With these the pill has its time part. */
  schedule?: RideSchedule;
  onPickTime?(): void;
}

/** The trip's ends over the map. While a ride is chosen, a press changes the destination. */
export function SearchedPlacesHeader({ schedule, onPickTime }: SearchedPlacesHeaderProps) {
  const pickupTitle = getTitle(useAppSelector(selectSearchedSource));
  const dropTitle = getTitle(useAppSelector(selectSearchedStops).at(-1));
  const isEditable = useAppSelector(selectBottomSheetStage) === 'ChooseRide';
  const onEditPlaces = isEditable ? onClickDestination : undefined;
  if (!pickupTitle || !dropTitle) return null;
  return (
    <>
      <MapTopGradient />
      <RideHeaderDock centered={!schedule}>
        <RideHeaderPill
          pickupTitle={pickupTitle}
          dropTitle={dropTitle}
          schedule={schedule}
          onPressPlaces={onEditPlaces}
          onPressSchedule={onPickTime}
        />
      </RideHeaderDock>
      {isEditable && <MapFocusFlow />}
    </>
  );
}
