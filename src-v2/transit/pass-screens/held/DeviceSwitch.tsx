/*
 * Shows a card in place of a pass's usual use on this phone and asks once more before the move
 * begins. The only state here is whether the question is open; permission, progress and the move
 * itself come in as props, which PurchasedPassFlow fills from the pass and from useDeviceSwitch. A
 * tap on the card's button just opens the sheet, and only the confirm button there calls
 * handleSwitchConfirm.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { passTexts as texts } from '../../passes/pass-texts';

interface DeviceSwitchProps {
  isAllowed: boolean;
  /**
   * While this is true, the warning and the button stay even if isAllowed is already false, so a
   * running move doesn't read as a refused one.
   */
  isDeviceSwitchPolling: boolean;
  handleSwitchConfirm(): void;
}

/** Says that a pass is bound to another phone, and offers to move it, which can be done once. */
export function DeviceSwitch({ isAllowed, isDeviceSwitchPolling, handleSwitchConfirm }: DeviceSwitchProps) {
  const theme = useTheme();
  const [isAsking, setIsAsking] = useState(false);
  const close = () => setIsAsking(false);
  return (
    <View testID="pass-on-another-phone" style={theme.style('gap-2 p-4 rounded-2xl bg-surface')}>
      <View style={theme.style('flex-row items-center gap-2')}>
        <LineIcon name="lock" size={20} />
        <Text textKey={texts.PassIsOnAnotherPhone} type="callout" style={theme.style('flex-1')} />
      </View>
      <Text
        textKey={isAllowed || isDeviceSwitchPolling ? texts.MovePassWarning : texts.PassCannotMoveAgain}
        type="body-4"
        tone="muted"
      />
      {(isAllowed || isDeviceSwitchPolling) && (
        <Button
          textKey={texts.MovePassHere}
          testID="pass-switch-device"
          isLoading={isDeviceSwitchPolling}
          onPress={() => setIsAsking(true)}
        />
      )}
      {isAsking && (
        <ShownSheet onClose={close}>
          <SheetFrame titleKey={texts.MovePassQuestion} testID="pass-switch-question">
            <Text textKey={texts.MovePassWarning} type="body-2" tone="muted" />
            <Button
              textKey={texts.MovePassConfirm}
              testID="pass-switch-confirm"
              onPress={() => {
                // The sheet closes first, so that the card's own button, which shows the progress,
                // is in view during the move.
                close();
                handleSwitchConfirm();
              }}
            />
            <Button type="clear" textKey={texts.PassNotNow} testID="pass-switch-later" onPress={close} />
          </SheetFrame>
        </ShownSheet>
      )}
    </View>
  );
}
