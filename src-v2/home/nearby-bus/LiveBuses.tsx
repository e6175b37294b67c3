import { dispatch } from '@/app/store/store';
import { useAnimatedContextValues } from '@/design/sheet-position/AnimatedValuesProvider';
import { BusTrackingToggle } from './BusTrackingToggle';
import { liveBusTrackingToggled } from './live-buses-slice';

/** The switch for the live buses, in its place above the home sheet. */
export function LiveBuses() {
  const { sheetAnimatedIndex, sheetAnimatedPosition } = useAnimatedContextValues();
  return (
    <BusTrackingToggle
      {...{ sheetAnimatedIndex, sheetAnimatedPosition }}
      additionalOffset={0}
      onLiveTrackingToggle={() => dispatch(liveBusTrackingToggled())}
    />
  );
}
