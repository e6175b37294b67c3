/*
 * Exercises a map handle without a real map: the tests call its operations and then read the store
 * back, or look at mocks that stand for a pin's handle and for the camera's host. The snapshot
 * from store.read() serves as the sign of a redraw: if it is the same object before and after a
 * call, nothing is drawn anew. The camera tests project points back onto a 400 by 800 screen, so
 * they check where things land.
 */
import type { LatLngV2 } from '@/app/session/places';
import { limitPadding, type MapHost } from './camera-operations';
import { createMapHandle } from './map-handle';
import type { MapCamera, Padding } from './map-records';

const at = (latitude: number, longitude: number): LatLngV2 => ({ latitude, longitude });
const ids = (table: ReadonlyMap<string, unknown>) => [...table.keys()];
const newMap = () => createMapHandle({ mapId: 'test', initialCoordinate: at(12.97, 77.59) });

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => undefined);
});
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

describe('pins', () => {
  it('move without being drawn anew', () => {
    const map = newMap();
    map.addMarker({ id: 'car', coordinate: at(1, 1), rotation: 40 });
    const pin = {
      moveMarker: jest.fn(),
      rotateMarker: jest.fn(),
      cancelAnimation: jest.fn(),
      updateText: jest.fn(),
    };
    map.pins.set('car', pin);
    const drawn = map.store.read();
    map.moveMarker({ markerId: 'car', newPosition: at(2, 2), animationDuration: 0 });
    map.updateCalloutText('car', '350m away');
    // Place and title are written into the existing record, so the store keeps its snapshot.
    // Replacing the record here would draw the pin anew in the middle of its glide.
    expect(map.store.read()).toBe(drawn);
    expect(pin.moveMarker).toHaveBeenCalledWith(at(2, 2), 0, undefined, undefined, undefined);
    expect(map.getMarkers().get('car')).toMatchObject({
      coordinate: at(2, 2),
      rotation: 40,
      title: '350m away',
    });
    map.moveMarker({ markerId: 'nobody', newPosition: at(2, 2) });
    map.moveMarker({ markerId: 'car', newPosition: at(Number.NaN, 2) });
    expect(map.getMarkers().get('car')?.coordinate).toEqual(at(2, 2));
    expect(console.error).not.toHaveBeenCalled();
  });

  it('that come back are drawn at their own place', () => {
    const map = newMap();
    const drawingOf = (latitude: number) => {
      map.addMarker({ id: 'stop', coordinate: at(latitude, 1) });
      return map.getMarkers().get('stop')?.drawing;
    };
    const first = drawingOf(1);
    // An id that is still there reuses its drawing number, while removal forgets it: the three
    // calls get 1, 1 and then 2.
    expect(drawingOf(2)).toBe(first);
    map.removeMarker('stop');
    expect(drawingOf(3)).not.toBe(first);
    map.removeMarker('nobody');
    expect(console.error).toHaveBeenCalledWith('removeMarker: Marker does not exist with ID', 'nobody');
  });

  it('come many at once, and replace those that are there only when told to', () => {
    const map = newMap();
    const changes = jest.fn();
    map.store.subscribe(changes);
    const titled = (title: string) => ['a', 'b'].map(id => ({ id, title, coordinate: at(1, 1) }));
    const titles = () => [...map.getMarkers().values()].map(({ title }) => title);
    map.addMarkersFromArray({ markersArray: titled('old') });
    map.addMarkersFromArray({ markersArray: titled('new') });
    expect(titles()).toEqual(['old', 'old']);
    // The second array holds only ids that are there already, so it is filtered down to nothing
    // and the store is not changed. The one notification is for both pins of the first array.
    expect(changes).toHaveBeenCalledTimes(1);
    map.addMarkersFromArray({ markersArray: titled('new'), forceUpdate: true });
    expect(titles()).toEqual(['new', 'new']);
  });

  it('have at most one open callout, and no redraw without a change', () => {
    const map = newMap();
    for (const id of ['a', 'b']) map.addMarker({ id, coordinate: at(1, 1) });
    const open = () => [...map.getMarkers().values()].filter(pin => pin.showCallout).map(({ id }) => id);
    map.toggleMarkerCalloutVisibility('a');
    map.toggleMarkerCalloutVisibility('b');
    expect(open()).toEqual(['b']);
    // Gives a its 4 minutes, so that the same update further down finds nothing to change. The
    // unknown id is skipped.
    map.updateMarkersEta([{ id: 'a', primaryEtaMinutes: 4 }, { id: 'nobody' }]);
    map.turnOffAllCallouts();
    const drawn = map.store.read();
    map.turnOffAllCallouts();
    map.updateMarkersEta([{ id: 'a', primaryEtaMinutes: 4 }]);
    map.setMarkerOpacity('nobody', 1);
    expect(map.store.read()).toBe(drawn);
  });
});

describe('lines', () => {
  const path = Array.from({ length: 600 }, (_, i) => at(12 + Math.sin(i / 20) * 0.01, 77 + i * 0.0001));
  const lineOf = (map: ReturnType<typeof newMap>) => map.store.read().polylines.get('line');

  it('cost nothing when they are drawn again', () => {
    const map = newMap();
    map.addPolyline({ id: 'line', coordinates: path, strokeColor: 'blue' });
    const drawn = map.store.read();
    // The points are copies, equal in value but not in identity, and the line must still count as
    // unchanged.
    map.addPolyline({ id: 'line', coordinates: path.map(point => ({ ...point })), strokeColor: 'blue' });
    expect(map.store.read()).toBe(drawn);
    map.hidePolyline('line');
    map.addPolyline({ id: 'line', coordinates: path, strokeColor: 'blue' });
    expect(lineOf(map)?.visible).toBe(true);
  });

  it('keep their drawn vertices when the travelled part is cut off', () => {
    const map = newMap();
    map.addPolyline({ id: 'line', coordinates: path });
    const before = lineOf(map)?.renderIndices ?? [];
    map.addPolyline({ id: 'line', coordinates: path.slice(100) });
    const after = lineOf(map)?.renderIndices ?? [];
    // Indices count from the start of the cut path, so new vertex 20 is old vertex 120. The first
    // drawn vertex is left out, because the new start, old vertex 100, need not have been drawn
    // before.
    expect(after.slice(1).map(index => index + 100)).toEqual(before.filter(index => index > 100));
  });
});

describe('groups', () => {
  it('show exactly the wanted pins and go as one', () => {
    const map = newMap();
    const click = jest.fn();
    map.addMarker({ id: 'other', coordinate: at(9, 9) });
    map.addPolyline({ id: 'line', coordinates: [at(1, 1), at(2, 2)] });
    map.syncMarkers('route', [
      { id: 'start', coordinate: at(1, 1) },
      { id: 'stop', coordinate: at(2, 2) },
      { id: 'end', coordinate: at(3, 3), onClick: () => undefined },
    ]);
    const [start, end] = ['start', 'end'].map(id => map.getMarkers().get(id));
    // A bare id keeps its pin as it is, and a pin that is no longer listed goes, here stop. The
    // record of end stays the same object, yet the new onClick must be the one that answers.
    map.syncMarkers('route', ['start', { id: 'end', coordinate: at(3, 3), onClick: click }]);
    expect(ids(map.getMarkers())).toEqual(['other', 'start', 'end']);
    expect(map.getMarkers().get('start')).toBe(start);
    expect(map.getMarkers().get('end')).toBe(end);
    map.getMarkers().get('end')?.onClick?.();
    expect(click).toHaveBeenCalledTimes(1);

    // A group may name a pin that does not exist: removing the route passes over gone without a
    // complaint.
    map.buildRoute('route', ['line'], ['start', 'end', 'gone']);
    map.removeRoute('route');
    expect([ids(map.getMarkers()), ids(map.store.read().polylines)]).toEqual([['other'], []]);
    expect(console.error).not.toHaveBeenCalled();
    map.removeRoute('route');
    expect(console.error).toHaveBeenCalledWith('Route does not exist with ID', 'route');
  });

  it('lose what a vehicle has driven already', () => {
    const map = newMap();
    map.addPolyline({ id: 'line', coordinates: [0, 1, 2, 3].map(i => at(12, 77 + i * 0.01)) });
    map.addMarker({ id: 'car', coordinate: at(12, 77) });
    map.buildRoute('route', ['line'], ['car']);
    // The line runs along latitude 12. A tenth of a degree beside it is about 11 km, which is
    // refused; 0.0001 degrees is about 11 m, which is accepted. Longitude 77.015 lies between the
    // vertices 77.01 and 77.02, so the line now starts at 77.01 and the car is put there too.
    expect(map.updateRoute('route', at(12.1, 77.015))).toBe(false);
    expect(map.updateRoute('route', at(12.0001, 77.015))).toBe(true);
    expect(map.store.read().polylines.get('line')?.coordinates[0]).toEqual(at(12, 77.01));
    expect(map.getMarkers().get('car')?.coordinate).toEqual(at(12, 77.01));
  });
});

describe('the camera', () => {
  const screen = { width: 400, height: 800 };
  const padding = (top: number, right: number, bottom: number, left: number): Padding => ({
    top,
    right,
    bottom,
    left,
  });

  /** A map of which only the camera is real. */
  function drawnMap() {
    const map = newMap();
    const moves: Partial<MapCamera>[] = [];
    const host: MapHost = {
      moveCamera: camera => moves.push(camera),
      getCamera: async () => ({ center: at(0, 0), zoom: 1, heading: 0 }),
      takeSnapshot: async () => '',
    };
    const connect = () => {
      map.setSize(screen);
      map.setHost(host);
    };
    return { map, moves, connect };
  }

  /** Where a point stands on the screen. */
  function onScreen(
    point: LatLngV2,
    { center, zoom = 0 }: Partial<MapCamera>,
    covered = padding(0, 0, 0, 0),
  ) {
    const scale = (256 * 2 ** zoom) / 360;
    // Gives the latitude in Mercator degrees, so that one scale serves both axes.
    const mercator = (latitude: number) =>
      (Math.log(Math.tan(Math.PI / 4 + (latitude * Math.PI) / 360)) * 180) / Math.PI;
    // The camera's center stands in the middle of the uncovered part: with 300 points covered at
    // the bottom, y is (0 + 800 - 300) / 2 = 250. Screen y grows downwards, hence center minus
    // point.
    return {
      x:
        (covered.left + screen.width - covered.right) / 2 +
        (point.longitude - (center?.longitude ?? 0)) * scale,
      y:
        (covered.top + screen.height - covered.bottom) / 2 +
        (mercator(center?.latitude ?? 0) - mercator(point.latitude)) * scale,
    };
  }

  it.each([
    ['an uncovered map', padding(0, 0, 0, 0)],
    ['a map under a sheet', padding(0, 0, 300, 0)],
  ])('fits points into the free part of %s', (_, covered) => {
    const { map, moves, connect } = drawnMap();
    connect();
    map.addStaticMapPadding(covered);
    map.addMapPadding(padding(100, 40, 350, 60));
    const corners = [at(12.93, 77.6), at(12.98, 77.64), at(12.95, 77.61)];
    map.fitToCoordinates({ coordinates: corners });
    const points = corners.map(corner => onScreen(corner, moves[0] ?? {}, covered));
    const [xs, ys] = [points.map(({ x }) => x), points.map(({ y }) => y)];
    // The padding leaves y from 100 to 800 - 350 = 450 and x from 60 to 360. Height is the tighter
    // fit for these corners, so they touch top and bottom and are merely centred across, at 210.
    // The sheet's 300 points are not added to the 350, so both cases expect the same.
    expect(Math.min(...ys)).toBeCloseTo(100, 0);
    expect(Math.max(...ys)).toBeCloseTo(450, 0);
    expect((Math.min(...xs) + Math.max(...xs)) / 2).toBeCloseTo(210, 0);
  });

  it('stops at streets and copes with padding that covers everything', () => {
    const { map, moves, connect } = drawnMap();
    connect();
    map.fitToCoordinates({ coordinates: [at(12.93, 77.6)] });
    // Asks for 1600 of 800 points in height and 600 of 400 in width, so the padding has to be cut
    // back before a sensible zoom can be found.
    map.addMapPadding(padding(700, 300, 900, 300));
    map.fitToCoordinates({ coordinates: [at(12.93, 77.6), at(12.98, 77.64)] });
    map.fitToCoordinates({ coordinates: [] });
    expect(moves).toHaveLength(2);
    expect(moves[0]?.zoom).toBe(17);
    expect(moves[1]?.zoom).toBeGreaterThan(9);
  });

  // The reserve stays free, and top and right are served before bottom and left. Of 800 points 200
  // are kept, so top takes its 600 and bottom gets 0; of 400 points 100 are kept, so right takes
  // 200 and left the remaining 100.
  it.each([
    ['top and bottom', padding(600, 0, 600, 0), { width: 0, height: 200 }, padding(600, 0, 0, 0)],
    ['left and right', padding(0, 200, 0, 300), { width: 100, height: 0 }, padding(0, 200, 0, 100)],
    ['nothing', padding(10, 20, 30, 40), { width: 100, height: 100 }, padding(10, 20, 30, 40)],
  ])('limits %s', (_, asked, reserve, allowed) => {
    expect(limitPadding(asked, screen, reserve)).toEqual(allowed);
  });

  it('keeps the last move for a map that is still loading', () => {
    const { map, moves, connect } = drawnMap();
    map.animateCamera({ lat: 1, lon: 1 });
    map.animateCamera({ lat: 2, lon: 2, zoom: 15 });
    connect();
    // With no place given, the camera goes to the map's initial coordinate and not to where it was
    // sent last.
    map.animateCamera({ zoom: 12 });
    expect(moves).toEqual([
      { center: at(2, 2), zoom: 15, heading: 0 },
      { center: at(12.97, 77.59), zoom: 12, heading: 0 },
    ]);
  });

  it('lets a serialized fit end before the latest of the next ones', () => {
    const { map, moves, connect } = drawnMap();
    connect();
    for (const latitude of [1, 2, 3])
      map.fitToCoordinatesSerialized({ coordinates: [at(latitude, 1)], duration: 600 });
    // The first fit moves at once and holds back the others for its 600 ms. The third replaces the
    // second while they wait, so a single move follows.
    jest.advanceTimersByTime(599);
    expect(moves).toHaveLength(1);
    jest.advanceTimersByTime(2000);
    expect(moves.map(({ center }) => Math.round(center?.latitude ?? 0))).toEqual([1, 3]);
  });
});
