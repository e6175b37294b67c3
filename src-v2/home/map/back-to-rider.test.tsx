/*
 * Checks that pressing the recentre button while the position is off asks for it to be turned on,
 * and that the first position to arrive afterwards sets the store's `onRecenter` flag. The test
 * supplies its own position access and map handle, and plays the rider's arrival by dispatching
 * coordinates.
 */
import { sessionActions } from '@/app/session/session-slice';
import { dispatch, store } from '@/app/store/store';
import { MapContext } from '@/maps/map-context';
import { createMapHandle } from '@/maps/scene/map-handle';
import { PositionAccessContext } from '@/places/location/use-rider-position';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { HomeMapButtons } from './HomeMapButtons';

const standAt = (latitude: number) =>
  void dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude, longitude: 77 } }));

test('who turns the position on while the pickup is confirmed is where map and pin go, once', async () => {
  freshApp();
  dispatch(sessionActions.setBottomSheetStage({ stage: 'ConfirmPickup', src: 'test' }));
  const turnOn = jest.fn();
  renderInApp(
    <PositionAccessContext value={{ isOff: true, turnOn }}>
      <MapContext
        value={{
          mapRef: { current: createMapHandle({ mapId: 'home' }) },
          shouldAllowMapPress: () => true,
          onMarkerPress() {},
        }}
      >
        <HomeMapButtons />
      </MapContext>
    </PositionAccessContext>,
  );
  const comesAlong = () => store.getState().session.onRecenter;
  await rider.press('vr_user_recenter_btn');
  // The press alone leaves the flag false: it may change only when a position arrives.
  expect([turnOn.mock.calls.length, comesAlong()]).toEqual([1, false]);
  standAt(12.9);
  await pass(100);
  expect(comesAlong()).toBe(true);
  // Cleared by hand to see whether the step from 12.9 to 12.91 sets it again; the one press must
  // be used up by the first position.
  dispatch(sessionActions.setOnRecenter(false));
  standAt(12.91);
  await pass(100);
  expect(comesAlong()).toBe(false);
});
