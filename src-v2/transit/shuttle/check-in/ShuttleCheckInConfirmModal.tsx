/*
 * Draws the check-in sheet from the flow it is given and keeps nothing of its own but a counter.
 * Idle shows nothing, while asking, checking in and failing share one sheet whose text, main
 * button and way of closing follow the state. Presses go straight back to the flow, which decides
 * whether they count.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { shuttleTicketTexts as texts } from '../../tickets/shuttle-ticket-texts';
import type { useShuttleCheckInConfirm } from './use-shuttle-check-in-confirm';

interface ShuttleCheckInConfirmProps {
  flow: ReturnType<typeof useShuttleCheckInConfirm>;
  /** As the rider reads it on the shuttle. */
  shuttleName: string;
}

/** Asks whether the rider is on board, and tells when check-in was refused. */
export function ShuttleCheckInConfirmModal({ flow, shuttleName }: ShuttleCheckInConfirmProps) {
  const theme = useTheme();
  const { state, confirm, retry, cancel } = flow;
  // Serves as the sheet's key. Raising it makes React drop the closed sheet and mount a new one,
  // which is how the sheet comes back: the first close during a call turns 0 into 1.
  const [returns, setReturns] = useState(0);
  // Has to stay below the hooks above, since React needs the same hooks in each render, whether
  // the sheet shows or not.
  if (state.type === 'idle') return null;
  const isRunning = state.type === 'checkingIn';
  // An error with an empty message counts as well. The sheet then falls back to its own translated
  // text, because '' is falsy.
  const hasFailed = state.type === 'error';
  return (
    <ShownSheet
      key={returns}
      stackBehavior="push"
      // A sheet that is sent away while the call runs comes back, or nobody would see a refusal.
      onClose={() => (isRunning ? setReturns(returns + 1) : cancel())}
      enablePanDownToClose={!isRunning}
    >
      <SheetFrame titleKey={texts.CheckInQuestion} testID="shuttle-check-in">
        <View style={theme.style('items-center')}>
          <Image image="shuttle_bus" style={{ width: 168, height: 98 }} />
        </View>
        {hasFailed ? (
          <Text
            role="alert"
            aria-live="assertive"
            textKey={state.message ? undefined : texts.CheckInFailed}
            textWithoutTranslation={state.message}
            type="body-1"
            tone="danger"
          />
        ) : (
          <Text textKey={texts.CheckInExplained} args={[shuttleName]} type="body-2" tone="muted" />
        )}
        <View style={theme.style('gap-1')}>
          <Button
            textKey={hasFailed ? 'Retry' : texts.CheckInConfirm}
            testID={hasFailed ? 'shuttle-check-in-retry' : 'shuttle-check-in-confirm'}
            isLoading={isRunning}
            onPress={hasFailed ? retry : confirm}
          />
          <Button
            type="clear"
            textKey={texts.CheckInLater}
            testID="shuttle-check-in-cancel"
            disabled={isRunning}
            onPress={cancel}
          />
        </View>
      </SheetFrame>
    </ShownSheet>
  );
}
