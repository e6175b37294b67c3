import { useEffect, useRef } from 'react';
import type { View } from 'react-native';
import { store } from '@/app/store/store';
import { Button } from '@/design/button/Button';
import { named } from '@/design/press/named';
import { getTranslationString as t } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { safetyTexts as texts } from '../safety-texts';
import { cancelSos } from '../sos/countdown';
import { selectSos } from '../sos/sos-slice';

/** Until then the phone hasn't put the button on the screen, and ignores the wish. */
const SHOWN_MS = 300;

/** Stops the countdown. Whoever doesn't look hears that it runs, and stands on this button from the start. */
export function CancelSosButton() {
  const button = useRef<View>(null);
  useEffect(() => {
    const timer = setTimeout(() => {
      if (button.current) screenReader.moveFocusTo(button.current);
      screenReader.announce(t(texts.SosIsSentIn, [selectSos(store.getState()).secondsLeft]));
    }, SHOWN_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <Button {...named('safety_cancel_sos')} ref={button} textKey={texts.CancelSOS} onPress={cancelSos} />
  );
}
