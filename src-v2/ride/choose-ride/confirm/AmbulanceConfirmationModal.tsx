import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { SystemModal } from '@/design/modal/SystemModal';
import { DrawnPicture } from '@/design/pictures/DrawnPicture';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { AgreementProps } from './PetRideConfirmationModal';

/** What riders agree to before an ambulance is asked for. */
export function AmbulanceConfirmationModal({ visible, onClose, onConfirm }: AgreementProps) {
  const theme = useTheme();
  const appName = useAppSelector(selectAppReadableName);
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
            style={theme.style('text-center mb-3')}
          />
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
