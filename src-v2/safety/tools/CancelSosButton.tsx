import { useEffect, useRef } from 'react';
import type { GestureResponderEvent, View } from 'react-native';
import { fieldsOf } from '@/api/codec/decoder';
import { store } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { getTranslationString as t } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { safetyTexts as texts } from '../safety-texts';
import { cancelSos } from '../sos/countdown';
import { COUNTDOWN_SECONDS, selectSos } from '../sos/sos-slice';

/** Before this time the button isn't on the screen yet, and the phone ignores a request to focus it. */
const SHOWN_MS = 300;

let saidAt = 0;

/** Announces the countdown once, even if this button appears twice: on the tab and the screen over it. */
function sayThatItRuns() {
  if (Date.now() - saidAt < COUNTDOWN_SECONDS * 1000) return;
  saidAt = Date.now();
  screenReader.announce(t(texts.SosIsSentIn, [selectSos(store.getState()).secondsLeft]));
}

function cancel() {
  saidAt = 0;
  cancelSos();
}

/** After such a pause, a press is no more one of those with which the rider has raised the SOS. */
const PAUSE_MS = 1000;

/**
 * Whether a finger or a mouse has aimed at the button. Keys and screen readers press whatever has the focus.
 */
function isAimed(event: GestureResponderEvent | undefined) {
  const { touches, detail } = fieldsOf(event?.nativeEvent);
  return !!touches || Number(detail) > 0;
}

/**
 * Stops the countdown. Screen readers announce the countdown and focus this button at once.
 * Somebody in danger presses more than once, and the presses that come after the focus has moved
 * here must not call the help off.
 */
export function CancelSosButton() {
  const button = useRef<View>(null);
  const lastPressAt = useRef(0);
  useEffect(() => {
    lastPressAt.current = Date.now();
    const timer = setTimeout(() => {
      if (button.current) screenReader.moveFocusTo(button.current);
      lastPressAt.current = Date.now();
      sayThatItRuns();
    }, SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);

  function onPress(event?: GestureResponderEvent) {
    const pause = Date.now() - lastPressAt.current;
    lastPressAt.current = Date.now();
    if (isAimed(event) || pause >= PAUSE_MS) cancel();
  }
  return (
    <Button
      testID="safety_cancel_sos"
      ref={button}
      textKey={texts.CancelSOS}
      // On a slow phone the focus comes here late, and the presses before went elsewhere.
      onFocus={() => {
        lastPressAt.current = Date.now();
      }}
      onPress={onPress}
    />
  );
}
