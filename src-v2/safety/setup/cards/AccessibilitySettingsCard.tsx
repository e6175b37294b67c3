/*
 * Lists the SOS gestures that the edition has switched on and lets the user grant the motion
 * sensor. On mount it asks whether access was refused earlier; after that the state changes only
 * through the button, which opens the consent sheet, whose accept button starts the real
 * permission request. The card and the sheet share one ref: the card presents the sheet and its
 * answers dismiss it.
 */
import { useEffect, useRef, useState } from 'react';
import type { AppConfig } from '@/config/editions/app-config';
import { Button } from '@/design/button/Button';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { accelerometer } from '@/platform/motion/accelerometer';
import { EmergencyActions } from '../art/safety-icons';
import { contactTexts } from '../contacts/contact-texts';
import { stageTexts as texts } from '../stages/stage-texts';
import { Card } from './Card';
import { ChoiceSheet, type SheetRef } from './ChoiceSheet';
import { SimpleInfoItem } from './info-cards';

type Gestures = Pick<AppConfig['sosConfig'], 'quickSosConfig' | 'shakeConfig'>;

/** Explains the edition's SOS gestures, and asks for the motion sensor that feels shakes and taps. */
export function AccessibilitySettingsCard({ quickSosConfig, shakeConfig }: Gestures) {
  const t = useTranslate();
  const sheetRef = useRef<SheetHandle>(null);
  // Undefined means that nothing is known yet, and no status line is shown. False shows the line
  // and keeps the button for another try; true shows the line and removes the button.
  const [isAllowed, setIsAllowed] = useState<boolean>();
  useEffect(() => {
    // Only a refusal is stored. "Not refused" may just mean never asked, so it must not be shown
    // as permission granted.
    void accelerometer.isRefused().then(isRefused => isRefused && setIsAllowed(false));
  }, []);
  const { enabled, holdDurationMs, backTapCount } = quickSosConfig;
  // Reused below for the button: holding needs no motion sensor, so an edition with that gesture
  // alone never asks for it.
  const hasTaps = enabled && backTapCount > 0;
  // Gestures that are off leave false in the list, and the filter drops them before the lines are
  // joined. The hold time is turned into seconds: 1500 ms is passed to the text as 1.5.
  const gestures = [
    enabled && holdDurationMs > 0 && t(texts.QuickSosHold, [holdDurationMs / 1000]),
    hasTaps && t(texts.QuickSosBackTaps, [backTapCount]),
    shakeConfig.enabled && t(texts.QuickSosShake),
  ].filter(Boolean);
  // Has to stay below the hooks, which must run in the same order on every render.
  if (gestures.length === 0) return null;

  return (
    <Card testID="gestures-card">
      <SimpleInfoItem
        icon={EmergencyActions}
        title={t(texts.QuickSosGestures)}
        description={gestures.join('\n')}
      />
      {isAllowed !== undefined && (
        <Text
          role="status"
          textKey={isAllowed ? texts.MotionSensorIsOn : texts.MotionSensorIsOff}
          type="body-5"
          tone={isAllowed ? 'success' : 'danger'}
        />
      )}
      {!isAllowed && (hasTaps || shakeConfig.enabled) && (
        <Button
          testID="allow-motion-sensor"
          type="secondary"
          size="md"
          textKey={texts.CheckMotionSensor}
          onPress={() => sheetRef.current?.present()}
        />
      )}
      <AccessibilityConsentModal
        sheetRef={sheetRef}
        titleTextKey={texts.MotionConsentTitle}
        messageTextKey={texts.MotionConsentMessage}
        allowTextKey={contactTexts.Allow}
        denyTextKey="NotNow"
        onDeny={() => sheetRef.current?.dismiss()}
        onAllow={() => {
          // The sheet is told to close before the request starts, so the app's question gives way
          // to whatever the request shows.
          sheetRef.current?.dismiss();
          void accelerometer.requestPermission().then(setIsAllowed);
        }}
      />
    </Card>
  );
}

/**
 * Combined with TextKey in the type below, this gives titleTextKey, messageTextKey, allowTextKey
 * and denyTextKey, all of them required.
 */
type Wording = 'title' | 'message' | 'allow' | 'deny';
type ConsentProps = Record<`${Wording}TextKey`, AnyTextKey> &
  Partial<Record<'titleArgs' | 'messageArgs' | 'allowTextArgs' | 'denyTextArgs', readonly string[]>> & {
    /**
     * Owned by the caller, which presents and dismisses the sheet. The modal itself never closes
     * it, so both callbacks have to.
     */
    sheetRef: SheetRef;
    onAllow(): void;
    onDeny(): void;
  };

/**
 * Translates the wording and passes it to ChoiceSheet as finished text. Arguments that are left
 * out reach the translator as undefined.
 */
function AccessibilityConsentModal({ sheetRef, onAllow, onDeny, ...words }: ConsentProps) {
  const t = useTranslate();
  return (
    <ChoiceSheet
      sheetRef={sheetRef}
      testID="accessibility-consent"
      title={t(words.titleTextKey, words.titleArgs)}
      message={t(words.messageTextKey, words.messageArgs)}
      decline={{
        testID: 'accessibility-consent-deny',
        text: t(words.denyTextKey, words.denyTextArgs),
        onPress: onDeny,
      }}
      accept={{
        testID: 'accessibility-consent-allow',
        text: t(words.allowTextKey, words.allowTextArgs),
        onPress: onAllow,
      }}
    />
  );
}
