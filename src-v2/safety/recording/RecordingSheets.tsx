/*
 * Holds the sheets for recording, for a recording that wasn't sent and for an SOS that already has
 * one. None of them knows when it should open: the owner renders the one that is due and removes
 * it on `onClose`. Closing never deletes a recording.
 */
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { formatTime } from '@/design/voice/PlayerRow';
import { safetyTexts } from '../safety-texts';
import { dial } from '../sos/dial';
import { RecorderControls } from './RecorderControls';
import { recordingTexts as texts } from './recording-texts';

/**
 * Closing this sheet leaves a running recording on, so the rider can use other tools and return to
 * it.
 */
export const SOSAudioRecordingModal = ({ onSend, onClose }: { onSend(): void; onClose(): void }) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="safety-recording-sheet" titleKey={safetyTexts.RecordAudio}>
      <RecorderControls onSend={onSend} onClose={onClose} />
    </SheetFrame>
  </ShownSheet>
);

interface FailedProps {
  /**
   * In seconds. Formatted as a time, it fills the {0} in either of the two hints.
   */
  recordingDuration: number;
  /** Left out where trying again can't help: there is neither an SOS nor a ride. */
  onRetry?(): void;
  onClose(): void;
}

/**
 * `onRetry` decides both the hint and the button, so the rider isn't told to try again without a
 * way to do so. The close button is labelled as keeping the recording, which holds since nothing
 * is discarded here.
 */
export const AudioSharingFailedModal = ({ recordingDuration, onRetry, onClose }: FailedProps) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="safety-recording-failed" titleKey={texts.AudioSharingFailed}>
      <Text
        textKey={onRetry ? texts.AudioSharingFailedHint : texts.AudioSharingNeedsSos}
        args={[formatTime(recordingDuration)]}
        type="body-2"
        tone="muted"
      />
      {onRetry && <Button testID="safety-recording-retry" textKey="Retry" onPress={onRetry} />}
      <Button
        testID="safety-recording-failed-close"
        type="secondary"
        textKey={texts.SafetyRecordingKeep}
        onPress={onClose}
      />
    </SheetFrame>
  </ShownSheet>
);

interface LimitProps {
  /**
   * Changes only the wording, namely whether the team is said to have the details of the ride.
   */
  isInRideSos: boolean;
  safetyHelplineNumber?: string;
  onClose(): void;
}

/**
 * Without a helpline number the call button is left out, and closing is all that remains. Calling
 * doesn't close the sheet.
 */
export const AudioRecordingLimitModal = ({ isInRideSos, safetyHelplineNumber, onClose }: LimitProps) => (
  <ShownSheet onClose={onClose}>
    <SheetFrame testID="safety-recording-limit" titleKey={texts.AudioAlreadyShared}>
      <Text
        textKey={isInRideSos ? texts.AudioLimitInRide : texts.AudioLimitOutsideRide}
        type="body-2"
        tone="muted"
      />
      {safetyHelplineNumber && (
        <Button
          testID="safety-recording-limit-call"
          textKey={safetyTexts.CallSafetyTeam}
          onPress={() => dial(safetyHelplineNumber)}
        />
      )}
      <Button testID="safety-recording-limit-close" type="secondary" textKey="GotIt" onPress={onClose} />
    </SheetFrame>
  </ShownSheet>
);
