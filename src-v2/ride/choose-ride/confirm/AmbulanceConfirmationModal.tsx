/*
 * Asks the rider to agree before an ambulance is booked, in a dimmed modal with its card at the
 * bottom edge. The app's name and the chosen ambulance come from the store, while `visible` and
 * the two callbacks come from the parent. Nothing here hides the modal: agreeing runs `onConfirm`,
 * cancelling or a close request from the system runs `onClose`, and the parent then has to change
 * `visible`.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { SystemModal } from '@/design/modal/SystemModal';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { isAmbulance } from '../../search/options/service-tiers';
import { selectSelectedPricingItems } from '../../search/record/search-selectors';
import type { AgreementProps } from './PetRideConfirmationModal';

/**
 * What riders agree to before an ambulance is asked for, and which one comes: the first was chosen for them.
 */
export function AmbulanceConfirmationModal({ visible, onClose, onConfirm }: AgreementProps) {
  const theme = useTheme();
  const appName = useAppSelector(selectAppReadableName);
  // The selection can hold several items, so this takes the first ambulance among them and not
  // simply the first item. With none it is undefined, and the name and description below get
  // undefined instead of throwing.
  const ambulance = useAppSelector(selectSelectedPricingItems).find(isAmbulance);
  // Added to the card's own 20 points below the buttons, so an inset of 34 gives a padding of 54
  // and one of 0 still leaves 20.
  const { bottom } = useSafeAreaInsets();
  return (
    <SystemModal visible={visible} transparent animationType="slide" onRequestClose={onClose}>
      <View style={[theme.style('flex-1 justify-end'), { backgroundColor: 'rgba(20, 23, 31, 0.5)' }]}>
        <View
          style={[theme.style('bg-surface rounded-t-3xl px-5 pt-6 gap-3'), { paddingBottom: bottom + 20 }]}
        >
          <View aria-hidden style={theme.style('self-center w-48 h-28')}>
            <DrawnPicture name="ambulance" />
          </View>
          <Text
            textKey="WeAreAPlatformConnectingAmbulanceServiceProvidersWithCustomers"
            args={[appName]}
            type="subhead-2"
            style={theme.style('text-center')}
          />
          <View testID="ambulance-to-come" style={theme.style('items-center mb-3')}>
            <Text textWithoutTranslation={ambulance?.serviceTierName} type="title-3" />
            <Text
              textWithoutTranslation={ambulance?.serviceTierShortDesc}
              type="body-1"
              tone="muted"
              style={theme.style('text-center')}
            />
          </View>
          <Button textKey="AgreeAndBook" testID="ambulance-ride-confirm-button" onPress={onConfirm} />
          <Button
            type="secondary"
            textKey="CancelBooking"
            testID="ambulance-ride-close-button2"
            onPress={onClose}
          />
        </View>
      </View>
    </SystemModal>
  );
}
