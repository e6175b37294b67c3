import { View } from 'react-native';
import { Image } from '@/design/pictures/Image';
import { getHeroPlateCentre } from './hero-pictures';
import { VEHICLE_NUMBER_PLATE_HEIGHT, VehicleNumberPlate } from './VehicleNumberPlate';

interface HeroVehicleWithPlateProps {
  /** The picture's name: a type of vehicle. */
  image: string;
  width: number;
  height: number;
  vehicleNumber: string;
}

/** What the rider looks for in the street: the vehicle, and in front of it the plate. */
export function HeroVehicleWithPlate({ image, width, height, vehicleNumber }: HeroVehicleWithPlateProps) {
  const { x, y } = getHeroPlateCentre(width, height);
  // The plate stays in the flow, since it may be wider than the picture.
  const place = { left: x - width / 2, marginTop: y - height - VEHICLE_NUMBER_PLATE_HEIGHT / 2 };
  return (
    <View style={{ alignItems: 'center' }}>
      <Image image={image} resizeMode="contain" style={{ width, height }} />
      <View style={[place, { height: VEHICLE_NUMBER_PLATE_HEIGHT }]}>
        <VehicleNumberPlate vehicleNumber={vehicleNumber} />
      </View>
    </View>
  );
}
