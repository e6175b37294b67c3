import { useEffect, useRef } from 'react';
import type { View } from 'react-native';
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

/** Stops the countdown. Screen readers announce the countdown and focus this button at once. */
export function CancelSosButton() {
  const button = useRef<View>(null);
  useEffect(() => {
    const timer = setTimeout(() => {
      if (button.current) screenReader.moveFocusTo(button.current);
      sayThatItRuns();
    }, SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);
  return <Button testID="safety_cancel_sos" ref={button} textKey={texts.CancelSOS} onPress={cancel} />;
}
