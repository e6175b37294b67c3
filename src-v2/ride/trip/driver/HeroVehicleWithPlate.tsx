import { View } from 'react-native';
import { Image } from '@/design/pictures/Image';
import { VEHICLE_NUMBER_PLATE_HEIGHT, VehicleNumberPlate } from './VehicleNumberPlate';

interface HeroVehicleWithPlateProps {
  /** The picture's name: a type of vehicle. */
  image: string;
  width: number;
  height: number;
  vehicleNumber: string;
}

/** How far the plate hides the picture. */
const OVERLAP = 2;

/** What the rider looks for in the street: the vehicle, and in front of it the plate. */
export const HeroVehicleWithPlate = ({ image, width, height, vehicleNumber }: HeroVehicleWithPlateProps) => (
  <View style={{ alignItems: 'center', minHeight: height + VEHICLE_NUMBER_PLATE_HEIGHT - OVERLAP }}>
    <Image image={image} resizeMode="contain" style={{ width, height, marginBottom: -OVERLAP }} />
    <VehicleNumberPlate vehicleNumber={vehicleNumber} />
  </View>
);
