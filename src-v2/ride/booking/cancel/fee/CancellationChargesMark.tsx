/*
 * Shows a strip with the amount of earlier cancellation charges in the selected fare, and explains
 * it in a dialog when pressed. The amount comes from the store through the selected pricing items,
 * and the explanation from the cancellation texts. Whether the dialog is open is held by the
 * strip, which passes it down together with the way to close it.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { InfoCircleIcon } from '@/design/icons/InfoCircleIcon';
import { SystemModal } from '@/design/modal/SystemModal';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { selectSelectedPricingItems } from '../../../search/record/search-selectors';
import { feeTexts, useGetRemoteConfigTexts } from './cancellation-texts';

/** Says why a fare is higher than usual. */
function CancellationInfoModal({ visible, onClose }: { visible: boolean; onClose(): void }) {
  const theme = useTheme();
  // The same words are shown and serve as the dialog's label for screen readers. This text is a
  // `required` one, so an entry that operators left empty gives the built-in wording and not a
  // blank dialog.
  const { chooseRideCancellationFeeInfoText } = useGetRemoteConfigTexts().getCancellationTexts;
  return (
    <SystemModal
      transparent
      statusBarTranslucent
      animationType="fade"
      visible={visible}
      onRequestClose={onClose}
      aria-label={chooseRideCancellationFeeInfoText}
    >
      <View style={theme.style('flex-1 items-center justify-center px-8 bg-[#00000099]')}>
        <View style={theme.style('w-full max-w-80 rounded-2xl bg-surface')}>
          <Text
            textWithoutTranslation={chooseRideCancellationFeeInfoText}
            type="body-1"
            numberOfLines={3}
            style={theme.style('m-5 text-center')}
          />
          <View style={theme.style('border-t border-line')}>
            <Button type="link" textKey="GotIt" testID="got-it-button" onPress={onClose} />
          </View>
        </View>
      </View>
    </SystemModal>
  );
}

/** On the choice of ride, while the fare holds the charges of earlier cancellations. */
export function CancellationChargesMark() {
  const theme = useTheme();
  const [isOpen, setIsOpen] = useState(false);
  // Looks at the first selected item only. No selection, no entry with this title and an entry
  // without a price all end as undefined, and the check below handles them together.
  const charges = useAppSelector(
    state =>
      selectSelectedPricingItems(state)[0]?.fareBreakup.find(({ title }) => title === 'CANCELLATION_CHARGES')
        ?.priceWithCurrency,
  );
  // An amount of 0 hides the strip just as a missing price does. The return comes after the hooks,
  // because React needs the same hooks to run in each render, with or without charges.
  if (!charges?.amount) return null;
  return (
    <>
      <Pressable
        testID="cancellation-charges-info"
        eventName="cancellation-charges-info"
        accessibilityRole="button"
        onPress={() => setIsOpen(true)}
        style={theme.style('flex-row items-center justify-center gap-2 min-h-9 px-4 bg-warningSoft')}
      >
        <Text
          textKey={feeTexts.FareIncludesCancellationCharges}
          args={[formatCurrencyWithSymbol(charges.amount, charges.currency)]}
          type="body-5"
          style={theme.style('shrink')}
        />
        <InfoCircleIcon />
      </Pressable>
      <CancellationInfoModal visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
