import { buildSetting } from '../settings/build-settings';
import { display } from './display';

let holders = 0;

const allowCapture = () => display.setCaptureBlocked(false).catch(() => undefined);

/** Blocks screen capture in a production build until every holder has called the function that it gets. */
export function holdCaptureBlock(): () => void {
  if (buildSetting('SDK_ENV') !== 'production') return () => {};
  if (++holders === 1) display.setCaptureBlocked(true).catch(allowCapture);
  return () => {
    if (--holders === 0) void allowCapture();
  };
}
