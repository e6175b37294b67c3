/*
 * Shows two introductory sheets, each with a large picture or video above a button that starts the
 * setup. The check-ins sheet runs its callbacks at once, while the gestures sheet pauses its video
 * and dismisses itself through the given ref before it goes on.
 */
import { useState } from 'react';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import type { SheetRef } from '../cards/ChoiceSheet';
import { LargeImageCard } from '../cards/picture-cards';
import { setupTexts } from '../setup-texts';

const SHEET_LEAVES_MS = 100;

export const SafetyCheckInsModal = ({ onGetStarted, onClose }: { onGetStarted(): void; onClose(): void }) => (
  <SheetFrame testID="safety-check-ins-intro" titleKey={setupTexts.GetSafetyChecks}>
    <LargeImageCard image="vr_ic_safety_check_ins" height={220} />
    <Button
      testID="safety-check-ins-get-started"
      textKey="GetStarted"
      onPress={() => {
        onGetStarted();
        onClose();
      }}
    />
  </SheetFrame>
);

interface EmergencyActionsModalProps {
  sheetRef: SheetRef;
  onGetStarted(): void;
  /** Each new value plays the video from its start, with sound. */
  videoKey?: number;
}

export function EmergencyActionsModal({ sheetRef, onGetStarted, videoKey = 0 }: EmergencyActionsModalProps) {
  const { videoUrls } = useAppSelector(selectAppConfig).sosConfig;
  // Holds the key that was paused instead of a flag, so a new videoKey plays without any reset:
  // paused at 2 and now at 3, the comparison is false.
  const [pausedKey, setPausedKey] = useState<number>();
  function getStarted() {
    setPausedKey(videoKey);
    sheetRef.current?.dismiss();
    // The sheet gets 100 ms to leave first. The timer is not cleared on unmount, so onGetStarted
    // runs even if the sheet is gone by then.
    setTimeout(onGetStarted, SHEET_LEAVES_MS);
  }
  return (
    <SheetFrame testID="emergency-actions-intro" titleKey={setupTexts.TriggerSOSUsingGestures}>
      <LargeImageCard
        key={`video-player-${videoKey}`}
        videoUrl={videoUrls.emergencyActionsAndroid}
        image="vr_ic_emergency_actions"
        height={270}
        pauseVideo={pausedKey === videoKey}
      />
      <Button testID="emergency-actions-get-started" textKey="GetStarted" onPress={getStarted} />
    </SheetFrame>
  );
}
