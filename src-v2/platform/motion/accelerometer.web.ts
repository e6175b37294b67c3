/*
 * Turns the browser's motion events into readings in g, for the same listener type that the phone
 * uses.
 */
import type { AccelerationListener } from './accelerometer';

/**
 * Browsers report metres per second squared, so 9.81 becomes 1.
 */
const G = 9.81;

export const accelerometer = {
  async requestPermission() {
    const motion = globalThis.DeviceMotionEvent as { requestPermission?(): Promise<string> } | undefined;
    // Without that method there is nothing to ask: true where motion events exist, false
    // elsewhere.
    if (!motion?.requestPermission) return !!motion;
    return (await motion.requestPermission().catch(() => 'denied')) === 'granted';
  },

  /** The browser sends nothing then, and asks nobody. */
  async isRefused() {
    const name = 'accelerometer' as PermissionName;
    // A browser that lacks this query or rejects the name counts as not refused.
    const status = await navigator.permissions?.query({ name }).catch(() => undefined);
    return status?.state === 'denied';
  },

  listen(listener: AccelerationListener): () => void {
    const take = ({ accelerationIncludingGravity: felt }: DeviceMotionEvent) =>
      listener({ x: (felt?.x ?? 0) / G, y: (felt?.y ?? 0) / G, z: (felt?.z ?? 0) / G, at: Date.now() });
    addEventListener('devicemotion', take);
    return () => removeEventListener('devicemotion', take);
  },
};
