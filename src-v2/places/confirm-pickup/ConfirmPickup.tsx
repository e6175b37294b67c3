import { View } from 'react-native';

export function ConfirmPickup() {
  return <View />;
}
