/*
 * Shows the driver, the preset tips and a way to a custom amount in a modal, and gives the chosen
 * tip on confirmation. The flow component owns the choice and the state of the second modal, and
 * the UI component draws from them and reports presses back. A custom amount comes back from the
 * second modal into the same choice that the presets use, so there is one amount to confirm.
 * Confirming starts the sending and closes the modal at once, so the result has to reach the rider
 * by other means, such as a toast.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { RideAPIEntity } from '@/api/entities/rides/rides';
import { CustomTipModal } from '@/design/amount/CustomTipModal';
import { TIP_WARNING_KEYS } from '@/design/amount/tip-warnings';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { ModalFrame } from '@/design/modal/ModalFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { amountText } from '@/i18n/formats/money';
import { DriverPhoto } from '../../driver/DriverPhoto';
import { truncateDriverName } from '../../driver/profile/driver-facts';
import { useDriverPhotoUri } from '../../driver/use-driver-photo-uri';
import { TipPresets } from './TipPresets';
import { tipTexts as texts } from './tip-texts';
import { type TipChoice, useTipChoice } from './use-tip-choice';
import type { Tip } from './use-tip-handling';

/**
 * What the flow needs from its caller. Of the ride just the driver's name and picture are asked
 * for, so any object with these two fields will do.
 */
interface TippingProps {
  tip: Tip;
  driver: Pick<RideAPIEntity, 'driverName' | 'driverImage'>;
  onClose(): void;
}

/**
 * `onClose` is left out because the UI part doesn't close anything itself: `onBtnPress` confirms
 * the tip and then closes.
 */
interface TippingModalUIProps extends Omit<TippingProps, 'onClose'> {
  choice: TipChoice;
  onCustom(): void;
  onBtnPress(): void;
}

function TippingModalUI({ tip, driver, choice, onCustom, onBtnPress }: TippingModalUIProps) {
  const theme = useTheme();
  const photo = useDriverPhotoUri(driver.driverImage);
  // Picking a preset replaces the whole choice and so empties the custom amount. After a custom 35
  // the button is primary and names that amount; a tap on the preset 20 then turns it back into
  // the secondary "Add custom tip", whose text has no place for the amount passed in `args`.
  const isCustomTipSelected = choice.customAmount !== '';
  return (
    <ModalFrame
      testID="tipping-modal"
      titleKey={texts.Tipyourdriver}
      action={<LineIcon name="gift" />}
      footer={
        <Button
          testID="tip-confirm"
          textKey={texts.AddTipToDriver}
          disabled={choice.amount <= 0}
          onPress={onBtnPress}
        />
      }
    >
      <View style={theme.style('flex-row items-center gap-4 h-30 px-5 rounded-2xl bg-accentSoft')}>
        <DriverPhoto uri={photo} name={driver.driverName} size={72} />
        <View style={theme.style('flex-1')}>
          <Text
            textKey={texts.ThankDriverWithTip}
            args={[truncateDriverName(driver.driverName)]}
            type="subhead-700"
          />
          <Text textKey={texts.One_Zero_Zero_GoesToYourDriver} type="body-subtext" />
        </View>
      </View>
      <TipPresets tip={tip} choice={choice} eventName="tip-amount" />
      <Button
        type={isCustomTipSelected ? 'primary' : 'secondary'}
        testID="tip-custom"
        textKey={isCustomTipSelected ? texts.CustomTipOf : texts.AddCustomTip}
        args={[amountText(choice.amount, tip.currencySymbol)]}
        onPress={onCustom}
      />
      <Text textKey={texts.TipIsChargedOnce} type="body-6" tone="muted" />
    </ModalFrame>
  );
}

/**
 * Holds the choice inside `AnimatedModal` rather than above it, so the choice lives and goes with
 * the modal's content.
 */
function TippingModalFlow({ tip, driver, onClose }: TippingProps) {
  const choice = useTipChoice();
  const [showCustomModal, setShowCustomModal] = useState(false);
  // The custom modal gives a number, but the choice keeps custom amounts as typed text, so 35 goes
  // in as "35" and is read back from there. This also drops a preset chosen earlier.
  const onCustomTipSubmit = (amount: number) => choice.onCustomAmount(String(amount));
  const onCloseCustomModal = () => setShowCustomModal(false);
  // `onConfirmAddTip` returns nothing to wait for. Closing right after it is fine because the
  // store and the toasts of `sendTip` carry the outcome, not this component.
  const onBtnPress = () => {
    tip.onConfirmAddTip(choice.amount);
    onClose();
  };
  return (
    <>
      <TippingModalUI
        tip={tip}
        driver={driver}
        choice={choice}
        onCustom={() => setShowCustomModal(true)}
        onBtnPress={onBtnPress}
      />
      <CustomTipModal
        visible={showCustomModal}
        titleKey={texts.AddCustomTip}
        descriptionKey={texts.One_Zero_Zero_GoesToYourDriver}
        submitKey="Done"
        warningKeys={TIP_WARNING_KEYS}
        onSubmit={onCustomTipSubmit}
        onClose={onCloseCustomModal}
      />
    </>
  );
}

/** Lets the rider choose a tip and give it. Each opening starts without a choice. */
export const TippingModal = ({ visible, ...props }: TippingProps & { visible: boolean }) => (
  <AnimatedModal visible={visible} onClose={props.onClose} allowCloseOnBackdropPress showCloseButton>
    <TippingModalFlow {...props} />
  </AnimatedModal>
);
