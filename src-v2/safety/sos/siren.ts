/*
 * Loops the SOS siren through one shared player, which the first start opens and a stop gives up,
 * and tells the store whether it plays.
 */
import sirenSound from '@assets/sounds/vr_ic_sos_danger_full.wav';
import { quietly } from '@/app/async/quietly';
import { logger } from '@/app/log/logger';
import { dispatch } from '@/app/store/store';
import { showToast, showToastMeanwhile } from '@/design/toast/show-toast';
import { openSound, preloadSound, type Sound } from '@/platform/audio/sound';
import { safetyTexts } from '../safety-texts';
import { sosActions } from './sos-slice';

/** A player of its own, so that listening to a recording doesn't silence it. */
let siren: Sound | undefined;

export const preloadSiren = () => quietly('The siren did not load:', () => preloadSound(sirenSound));

function failSiren(error: unknown) {
  stopSiren();
  logger.error('Error playing audio:', error);
  showToast(safetyTexts.SirenFailed, { tone: 'danger' });
}

let hideHint = () => {};
/** Its hint about the volume would cover what the rider is asked next. */
export const hideSirenHint = () => hideHint();

export function startSiren() {
  try {
    // Playback can also fail after `play` has returned, where the `catch` below no longer sees it.
    const onStatus = ({ error }: { error?: string }) => error && failSiren(error);
    // A second start while it sounds reuses the open player, so two sirens don't overlap.
    siren ??= openSound(sirenSound, { loop: true, isAlarm: true, onStatus });
    siren.play();
    dispatch(sosActions.setSirenPlaying(true));
    hideHint = showToastMeanwhile(safetyTexts.SirenVolume);
  } catch (error) {
    failSiren(error);
  }
}

export function stopSiren() {
  const playing = siren;
  // Cleared before closing: if that reports an error, `failSiren` comes back here and finds
  // nothing to close twice.
  siren = undefined;
  void quietly('Error stopping audio:', () => playing?.close());
  dispatch(sosActions.setSirenPlaying(false));
}
