/*
 * Shows the rules for riding with a pet in a sheet and books once the rider accepts them. The
 * parent holds `visible`, and an effect turns each change of it into a call on the sheet's handle.
 * The close button goes the other way: it dismisses the sheet, whose `onDismissed` then tells the
 * parent through `onClose`. Confirming only reports to the parent and leaves the sheet open until
 * `visible` turns false.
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
import { useTheme } from '@/design/theme/theme';
import type { AnyTextKey } from '@/i18n/translate';
import { useTranslate } from '@/i18n/translate';
import { rideLabels } from '../../ride-labels';

/**
 * Shared with the ambulance's modal, so a change here affects both agreements.
 */
export interface AgreementProps {
  visible: boolean;
  onClose(): void;
  onConfirm(): void;
}

/**
 * One heading with its muted explanation, both given as text keys and not as finished text.
 */
const Rule = ({ titleKey, textKey }: { titleKey: AnyTextKey; textKey: AnyTextKey }) => (
  <View style={tailwind.style('gap-0.5')}>
    <Text textKey={titleKey} type="callout-1" />
    <Text textKey={textKey} type="body" tone="muted" />
  </View>
);

/** What riders agree to before a pet comes along. */
export function PetRideConfirmationModal({ visible, onClose, onConfirm }: AgreementProps) {
  const t = useTranslate();
  const theme = useTheme();
  const sheet = useRef<SheetHandle>(null);
  // Set by the confirm button and cleared only when `visible` turns false, so the button goes on
  // showing that it is loading for as long as the parent keeps the sheet open.
  const [isLoading, setIsLoading] = useState(false);
  const { petRidePopup } = useAppSelector(selectAppConfig).assets;
  // The sheet is opened and closed by calls and not by a prop, so this has to follow `visible`. It
  // also runs on mount, where a false `visible` leads to a dismissal of a sheet that was never
  // presented.
  useEffect(() => {
    if (visible) return sheet.current?.present();
    sheet.current?.dismiss();
    // The component stays mounted between uses; without this the next opening would start with a
    // loading button.
    setIsLoading(false);
  }, [visible]);

  // The loading state is set first, so the button reacts to the press however long the booking
  // takes.
  const confirm = () => {
    setIsLoading(true);
    onConfirm();
  };
  return (
    <PopUpModal sheetRef={sheet} isScrollable showHandle borderRadius={24} onDismissed={onClose}>
      <View style={theme.style('px-5 pt-3 pb-4 gap-4')}>
        <View style={theme.style('flex-row items-center justify-between gap-3')}>
          <Text textKey="Fewthingbeforeyoutravelwithpet" type="title-3" style={theme.style('flex-1')} />
          <Pressable
            testID="pet-ride-close"
            eventName="pet-ride-close"
            accessibilityRole="button"
            accessibilityLabel={t('CloseModal')}
            hitSlop={12}
            onPress={() => sheet.current?.dismiss()}
          >
            <LineIcon name="close" size={22} />
          </Pressable>
        </View>
        <Image
          image={petRidePopup}
          accessibilityLabel={t(rideLabels.PetImage)}
          resizeMode="contain"
          style={{ width: '100%', height: 140 }}
        />
        <Rule titleKey="BeforeYouRide" textKey="MakeSureYourPetIsVaccinated" />
        <Rule titleKey="DuringTheRide" textKey="AvoidFeedingYourPetDuringTheRide" />
        <Text textKey="LetMakeTheRideSafeAndPleasantForYouYourPetAndTheDriver" type="body" tone="muted" />
        <View style={{ borderTopWidth: 1, borderStyle: 'dashed', borderColor: theme.line }} />
        <View style={theme.style('flex-row items-center gap-2')}>
          <LineIcon name="alert" size={16} color={theme.muted} />
          <Text
            textKey="ByproceedingyouaccepttheaboveTerms"
            type="body-6"
            tone="muted"
            style={theme.style('flex-1')}
          />
        </View>
        <Button textKey="BookRide" testID="pet-ride-confirm-button" isLoading={isLoading} onPress={confirm} />
      </View>
    </PopUpModal>
  );
}
