/*
 * Checks that painting is skipped while a signature stays the same, both for the memo, which runs
 * a drawing again, and for marker slots, which swap the pin for a new one.
 */
import { createMapHandle } from './map-handle';
import { pinMarker } from './marker-factories';
import { createMarkerSlots, createPaintMemo, signatureOf } from './marker-painting';

test('a drawing runs again only when it says something else, or has been forgotten', () => {
  const memo = createPaintMemo();
  const draw = jest.fn();
  // JSON leaves out undefined fields, so the first two values have the same signature and three
  // paints draw twice.
  for (const value of [{ at: 1 }, { at: 1, unset: undefined }, { at: 2 }])
    memo.paint('line', signatureOf(value), draw);
  expect(draw).toHaveBeenCalledTimes(2);
  expect([memo.forget('line'), memo.forget('line')]).toEqual([true, false]);
  memo.paint('line', signatureOf({ at: 2 }), draw);
  expect(draw).toHaveBeenCalledTimes(3);
});

test('a pin that has changed is replaced by one with a new id', () => {
  const map = createMapHandle({ mapId: 'test' });
  const slots = createMarkerSlots();
  const paint = (slot: string, signature: string) =>
    slots.paint(map, slot, signature, id =>
      map.addMarker(pinMarker({ id, coordinate: { latitude: 1, longitude: 1 }, pinIconType: 'pickup' })),
    );
  const ids = () => [...map.getMarkers().keys()];
  paint('pickup', 'a');
  paint('drop', 'a');
  paint('pickup', 'a');
  // One counter serves all slots, and the skipped repaint uses no number, so the next pin is #3.
  expect(ids()).toEqual(['pickup#1', 'drop#2']);
  paint('pickup', 'b');
  expect(ids()).toEqual(['drop#2', 'pickup#3']);
  slots.clear(map, 'drop');
  slots.clear(map, 'drop');
  expect(ids()).toEqual(['pickup#3']);
});
