import { Accelerometer } from 'expo-sensors';

/** In g, gravity included. `z` points out of the screen. */
export interface Reading {
  x: number;
  y: number;
  z: number;
  /** Milliseconds. */
  at: number;
}
export type AccelerationListener = (reading: Reading) => void;

/** Often enough to catch a knock. */
const INTERVAL_MS = 16;

export const accelerometer = {
  /** Whether the app may read it. To be called from a press: some browsers ask the rider. */
  requestPermission: async () => true,

  /** Whether the rider has refused it for good, so that nothing will be heard. */
  isRefused: async () => false,

  /** Returns a function that ends the listening. */
  listen(listener: AccelerationListener): () => void {
    Accelerometer.setUpdateInterval(INTERVAL_MS);
    const subscription = Accelerometer.addListener(({ x, y, z }) => listener({ x, y, z, at: Date.now() }));
    return () => subscription.remove();
  },
};
