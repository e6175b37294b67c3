import type { MapHandle } from './map-handle';

/** What a value says, as text. Two values that say the same are drawn the same. */
export const signatureOf = (value: unknown) => JSON.stringify(value) ?? '';

/** Draws what a key stands for only if it has changed since the last time. */
export function createPaintMemo() {
  const painted = new Map<string, string>();
  return {
    paint(key: string, signature: string, draw: () => void) {
      if (painted.get(key) === signature) return;
      draw();
      painted.set(key, signature);
    },
    /** Tells whether the key had been painted. */
    forget: (key: string) => painted.delete(key),
  };
}

/** Keeps one pin in each slot. One that has changed goes, and a new one comes under a new id. */
export function createMarkerSlots() {
  const slots = new Map<string, { id: string; signature: string }>();
  let drawings = 0;

  function clear(map: MapHandle, slot: string) {
    const id = slots.get(slot)?.id;
    slots.delete(slot);
    if (id !== undefined && map.hasMarkerWithoutRouteId(id)) map.removeMarker(id);
  }

  return {
    paint(map: MapHandle, slot: string, signature: string, draw: (id: string) => void) {
      if (slots.get(slot)?.signature === signature) return;
      clear(map, slot);
      drawings += 1;
      const id = `${slot}#${drawings}`;
      slots.set(slot, { id, signature });
      draw(id);
    },
    clear,
  };
}
