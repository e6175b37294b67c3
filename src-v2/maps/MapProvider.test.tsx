import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import { type PropsWithChildren, use } from 'react';
import MapView, { Marker, Polyline } from 'react-native-maps';
import { Provider } from 'react-redux';
import { store } from '@/app/store/store';
import { MapProvider } from './MapProvider';
import { MapContext } from './map-context';
import { selectCurrentRegion, selectMapIsMoved } from './map-slice';

const at = (latitude: number, longitude: number) => ({ latitude, longitude });

const Phone = ({ children }: PropsWithChildren) => (
  <Provider store={store}>
    <MapProvider mapId="test" initialCoordinate={at(12.97, 77.59)}>
      {children}
    </MapProvider>
  </Provider>
);

it('draws on the phone what the handle holds, and tells where the camera is', () => {
  const { result } = renderHook(() => use(MapContext).mapRef.current, { wrapper: Phone });
  const map = result.current;
  if (!map) throw new Error('no map');
  act(() => {
    map.addMarker({ id: 'end', coordinate: at(12.98, 77.6), iconType: 'dropoff', title: 'Indiranagar' });
    map.addPolyline({
      id: 'line',
      coordinates: [at(12.97, 77.59), at(12.975, 77.595), at(12.98, 77.6)],
      strokeColors: ['blue', 'red', 'red'],
    });
  });
  expect(screen.getByText('Indiranagar')).toBeTruthy();
  expect(screen.UNSAFE_getAllByType(Marker)).toHaveLength(2);
  expect(screen.UNSAFE_getAllByType(Polyline).map(({ props }) => props.strokeColor)).toEqual([
    '#FFFFFF',
    'blue',
    'red',
  ]);

  const view = screen.UNSAFE_getByType(MapView);
  act(() => view.props.onRegionChangeStart());
  expect(selectMapIsMoved(store.getState(), 'test')).toBe(true);
  act(() => view.props.onRegionChangeComplete(at(13, 77), { isGesture: true }));
  expect(selectMapIsMoved(store.getState(), 'test')).toBe(false);
  expect(selectCurrentRegion(store.getState(), 'test')).toEqual({ region: at(13, 77), isGesture: true });
  expect(map.currentRegion.current.isGesture).toBe(true);
});

describe('a vehicle’s pin', () => {
  function drawVehicle() {
    const map = renderHook(() => use(MapContext).mapRef.current, { wrapper: Phone }).result.current;
    if (!map) throw new Error('no map');
    const look = { iconType: 'vehicle', vehicleVariant: 'EV_SEDAN', title: '2 km away' };
    act(() => map.addMarker({ id: 'car', coordinate: at(12.98, 77.6), ...look, onClick() {} }));
    return map;
  }

  it('has a callout that can be seen and pressed only while the list of captions allows it', () => {
    const map = drawVehicle();
    const calloutWith = (captions?: string[]) => {
      act(() => map.setCaptionMarkerIds(captions));
      const { opacity, onPress } = screen.UNSAFE_getAllByType(Marker)[1]?.props ?? {};
      return [opacity, !!onPress];
    };
    expect([['other'], ['car'], undefined].map(calloutWith)).toEqual([
      [0, false],
      [1, true],
      [1, true],
    ]);
  });

  it('wears the advertiser’s picture for its kind, until that fails to load', () => {
    const map = drawVehicle();
    act(() =>
      map.setVehicleAdBadge({
        vehicle_images: { auto: 'https://ads.test/auto', sedan: 'https://ads.test/sedan' },
      }),
    );
    const picture = screen.getByTestId('vehicle-ad-picture');
    expect(picture.props.source.uri).toBe('https://ads.test/sedan');
    fireEvent(picture, 'error');
    expect(screen.queryByTestId('vehicle-ad-picture')).toBeNull();
  });
});
