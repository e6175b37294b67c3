import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { formatDistance } from '@/i18n/formats/short-distance';
import { selectRideWithId } from '../ride-selectors';
import type { RideStatus } from '../stage/ride-status';
import { stageTable } from '../stage/stage-table';
import { deriveDisplayDestinationEta } from './destination-eta';

interface HeaderFigureProps {
  rideId?: string;
  stage: RideStatus;
  pickupEta?: number;
}

/** How soon the car is there, and how much road that is. It alone is drawn anew while the car drives. */
export function HeaderFigure({ rideId, stage, pickupEta }: HeaderFigureProps) {
  const { showDestinationEta } = useAppSelector(selectAppConfig).uiConfig.rideConfirmedVariants;
  const { modern, pill } = stageTable[stage];
  const isDriving = modern === 'enroute' || modern === 'approaching';
  const destinationEta = useAppSelector(state => selectRideWithId(state, rideId).destinationETA);
  const metres = useAppSelector(state => {
    const { pickupDistance, distanceMoved } = selectRideWithId(state, rideId);
    return pill === 'PICKUP' ? pickupDistance : distanceMoved;
  });
  const minutes = pickupEta ?? deriveDisplayDestinationEta(showDestinationEta, stage, destinationEta);
  const distance = metres ? formatDistance(metres) : undefined;
  if (!isDriving || (minutes === undefined && !distance)) return null;

  return (
    <View style={tailwind.style('items-end')}>
      <Text
        textKey={minutes === undefined ? undefined : 'InMinutes'}
        args={[Math.max(1, minutes ?? 0)]}
        textWithoutTranslation={distance}
        type="title-2"
      />
      {minutes !== undefined && <Text textWithoutTranslation={distance} type="body-4" tone="muted" />}
    </View>
  );
}
