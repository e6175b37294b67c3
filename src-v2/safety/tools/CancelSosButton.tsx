import { useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { store } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { named } from '@/design/press/named';
import { getTranslationString as t } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { safetyTexts as texts } from '../safety-texts';
import { cancelSos } from '../sos/countdown';
import { COUNTDOWN_SECONDS, selectSos } from '../sos/sos-slice';

/** Until then the phone hasn't put the button on the screen, and ignores the wish. */
const SHOWN_MS = 300;

let saidAt = 0;

/** Says once that the countdown runs: the tab's button may be followed by that of the screen that opens over it. */
function sayThatItRuns() {
  if (Date.now() - saidAt < COUNTDOWN_SECONDS * 1000) return;
  saidAt = Date.now();
  screenReader.announce(t(texts.SosIsSentIn, [selectSos(store.getState()).secondsLeft]));
}

function cancel() {
  saidAt = 0;
  cancelSos();
}

/** Stops the countdown. Whoever doesn't look hears that it runs, and stands on this button from the start. */
export function CancelSosButton() {
  const button = useRef<View>(null);
  useEffect(() => {
    const timer = setTimeout(() => {
      if (button.current) screenReader.moveFocusTo(button.current);
      sayThatItRuns();
    }, SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);
  return <Button {...named('safety_cancel_sos')} ref={button} textKey={texts.CancelSOS} onPress={cancel} />;
}
