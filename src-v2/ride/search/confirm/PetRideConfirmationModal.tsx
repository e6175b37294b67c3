import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import type { SheetHandle } from '@/design/sheet/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import type { AnyTextKey } from '@/i18n/translate';

export interface AgreementProps {
  visible: boolean;
  onClose(): void;
  onConfirm(): void;
}

const Rule = ({ titleKey, textKey }: { titleKey: AnyTextKey; textKey: AnyTextKey }) => (
  <View style={tailwind.style('gap-0.5')}>
    <Text textKey={titleKey} type="callout-1" />
    <Text textKey={textKey} type="body" style={{ color: colors.neutral700 }} />
  </View>
);

/** What riders agree to before a pet comes along. */
export function PetRideConfirmationModal({ visible, onClose, onConfirm }: AgreementProps) {
  const sheet = useRef<SheetHandle>(null);
  useEffect(() => {
    if (visible) sheet.current?.present();
    else sheet.current?.dismiss();
  }, [visible]);

  return (
    <PopUpModal sheetRef={sheet} showHandle borderRadius={24} onDismissed={onClose}>
      <View style={tailwind.style('px-5 pt-3 pb-8 gap-4')}>
        <Text textKey="Fewthingbeforeyoutravelwithpet" type="title-3" />
        <Rule titleKey="BeforeYouRide" textKey="MakeSureYourPetIsVaccinated" />
        <Rule titleKey="DuringTheRide" textKey="AvoidFeedingYourPetDuringTheRide" />
        <Text
          textKey="LetMakeTheRideSafeAndPleasantForYouYourPetAndTheDriver"
          type="body"
          style={{ color: colors.neutral700 }}
        />
        <Button
          textKey="BookRide"
          testID="pet-ride-confirm-button"
          eventName="pet-ride-confirm-button"
          style={tailwind.style('mt-2')}
          onPress={onConfirm}
        />
        <Text
          textKey="ByproceedingyouaccepttheaboveTerms"
          type="body-6"
          style={[tailwind.style('text-center'), { color: colors.neutral700 }]}
        />
      </View>
    </PopUpModal>
  );
}
