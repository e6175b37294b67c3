/*
 * Picks minutes and metres to suit the stage and shows them as one large figure, with the distance
 * small below it when there are minutes. Both come from the store, except for minutes that the
 * caller passes in. All the hooks run before the one check that may leave the figure out.
 */
import { View } from 'react-native';
import { useIsNews } from '@/app/http/heard';
import { useAppSelector } from '@/app/store/hooks';
import {
  selectDestinationETAWithId,
  selectDistanceMovedWithRideId,
  selectPickupDistanceWithid,
  selectRideWithId,
} from '@/booking/ride-selectors';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { formatDistance } from '@/i18n/formats/distance';
import { secondsToHours } from '@/i18n/formats/times';
import { useTextFrom } from '@/i18n/translate';
import { RideStatus } from '../../stage/ride-status';
import { stageTable } from '../../stage/stage-table';
import { deriveDisplayDestinationEta } from './destination-eta';

interface HeaderFigureProps {
  rideId?: string;
  stage: RideStatus;
  /** To the pickup. */
  etaMinutesForHeaderText?: number;
}

/**
 * How soon the car is there, and how much road that is; nothing once the car's position is old. It alone is
 * drawn anew while the car drives.
 */
export function HeaderFigure({ rideId, stage, etaMinutesForHeaderText }: HeaderFigureProps) {
  const { showDestinationEta } = useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants;
  const isLive = useIsNews(`car ${rideId}`);
  const { modern, pill } = stageTable[stage];
  const isDriving = modern === 'enroute' || modern === 'approaching';
  const destinationEta = useAppSelector(state => selectDestinationETAWithId(state, rideId));
  const isToStop = stage === RideStatus.WAY_TO_STOP;
  // Yields a plain number, so the component draws again only when the distance itself has changed,
  // not when another part of the ride has.
  const metres = useAppSelector(state => {
    if (isToStop) return selectRideWithId(state, rideId).toNextStop?.metres;
    const selectDistance = pill === 'PICKUP' ? selectPickupDistanceWithid : selectDistanceMovedWithRideId;
    return selectDistance(state, rideId);
  });
  const stopEta = useAppSelector(state => selectRideWithId(state, rideId).toNextStop?.minutes);
  // On the way to a stop, with `showDestinationEta` on, only the stop's minutes count, even if
  // they are undefined and the caller passed some. In other cases the caller's minutes go before
  // the derived ones.
  const minutes =
    isToStop && showDestinationEta
      ? stopEta
      : (etaMinutesForHeaderText ?? deriveDisplayDestinationEta(showDestinationEta, stage, destinationEta));
  // A distance of 0 gives no text, just like a missing one.
  const distance = useTextFrom(() => (metres ? formatDistance(metres) : undefined));
  if (!isLive || !isDriving || (minutes === undefined && !distance)) return null;

  // Without minutes the distance moves up into the large line. Below 60 the minutes are worded by
  // the key and never read less than 1, so 0 shows as 1. From 60 on the key is left out: 75
  // minutes go to secondsToHours as 4500.
  return (
    <View style={tailwind.style('items-end')}>
      <Text
        textKey={minutes !== undefined && minutes < 60 ? 'InMinutes' : undefined}
        args={[Math.max(1, minutes ?? 0)]}
        textWithoutTranslation={minutes === undefined ? distance : secondsToHours(minutes * 60)}
        type="title-2"
      />
      {minutes !== undefined && <Text textWithoutTranslation={distance} type="body-4" tone="muted" />}
    </View>
  );
}
