import { SensorType, useAnimatedSensor } from 'react-native-reanimated';

/**
 * How the phone is held, as a quaternion for worklets. It is all zeros until a sensor
 * has reported, if one ever does.
 */
export const useOrientation = (intervalMs?: number) =>
  useAnimatedSensor(SensorType.ROTATION, { interval: intervalMs ?? 'auto' }).sensor;
