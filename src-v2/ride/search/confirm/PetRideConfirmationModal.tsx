/*
 * Shows the rules for taking a pet along in a sheet and asks the rider to accept them before the
 * booking goes on. The parent owns `visible`, and an effect turns each change of it into a call on
 * the sheet's handle. The close button only dismisses the sheet; the parent hears of it through
 * `onDismissed`. The confirm button calls `onConfirm` and stays in its loading state until the
 * parent hides the sheet.
 */
import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import type { AnyTextKey } from '@/i18n/translate';

/**
 * The parent has to set `visible` to false in `onClose`. If it stayed true after the sheet was
 * dismissed, setting it to true again would be no change, the effect wouldn't run and the sheet
 * wouldn't come back.
 */
export interface AgreementProps {
  visible: boolean;
  onClose(): void;
  onConfirm(): void;
}

/**
 * Both props are translation keys and not finished text, so `Text` does the translating.
 */
const Rule = ({ titleKey, textKey }: { titleKey: AnyTextKey; textKey: AnyTextKey }) => (
  <View style={tailwind.style('gap-0.5')}>
    <Text textKey={titleKey} type="callout-1" />
    <Text textKey={textKey} type="body" style={{ color: colors.neutral700 }} />
  </View>
);

/** What riders agree to before a pet comes along. */
export function PetRideConfirmationModal({ visible, onClose, onConfirm }: AgreementProps) {
  const sheet = useRef<SheetHandle>(null);
  const [isLoading, setIsLoading] = useState(false);
  const { petRidePopup } = useAppSelector(selectAppConfig).assets;
  // Opening and closing are calls on a ref, which is filled only after the first render, hence an
  // effect. A first render with `visible` false takes the closing path too.
  useEffect(() => {
    if (visible) return sheet.current?.present();
    sheet.current?.dismiss();
    // The sheet's component stays mounted while hidden, so without this reset the button would
    // still be loading at the next opening.
    setIsLoading(false);
  }, [visible]);

  // `onConfirm` returns nothing to wait for, so loading is set before the call and ends only when
  // `visible` turns false.
  const confirm = () => {
    setIsLoading(true);
    onConfirm();
  };
  return (
    <PopUpModal sheetRef={sheet} isScrollable showHandle borderRadius={24} onDismissed={onClose}>
      <View style={tailwind.style('px-5 pt-3 pb-4 gap-4')}>
        <View style={tailwind.style('flex-row items-center justify-between gap-3')}>
          <Text textKey="Fewthingbeforeyoutravelwithpet" type="title-3" style={tailwind.style('flex-1')} />
          <Pressable
            testID="pet-ride-close"
            eventName="pet-ride-close"
            accessibilityRole="button"
            accessibilityLabel="Close modal"
            hitSlop={12}
            onPress={() => sheet.current?.dismiss()}
          >
            <LineIcon name="close" size={22} />
          </Pressable>
        </View>
        <Image
          image={petRidePopup}
          accessibilityLabel="pet image"
          resizeMode="contain"
          style={{ width: '100%', height: 140 }}
        />
        <Rule titleKey="BeforeYouRide" textKey="MakeSureYourPetIsVaccinated" />
        <Rule titleKey="DuringTheRide" textKey="AvoidFeedingYourPetDuringTheRide" />
        <Text
          textKey="LetMakeTheRideSafeAndPleasantForYouYourPetAndTheDriver"
          type="body"
          style={{ color: colors.neutral700 }}
        />
        <View style={{ borderTopWidth: 1, borderStyle: 'dashed', borderColor: colors.neutral400 }} />
        <View style={tailwind.style('flex-row items-center gap-2')}>
          <LineIcon name="alert" size={16} color={colors.neutral700} />
          <Text
            textKey="ByproceedingyouaccepttheaboveTerms"
            type="body-6"
            style={[tailwind.style('flex-1'), { color: colors.neutral700 }]}
          />
        </View>
        <Button
          textKey="BookRide"
          testID="pet-ride-confirm-button"
          eventName="pet-ride-confirm-button"
          isLoading={isLoading}
          onPress={confirm}
        />
      </View>
    </PopUpModal>
  );
}
