import { View } from 'react-native';

export function SearchModalFlow() {
  return <View />;
}
