/*
 * Shows a sheet that explains the use of the position and offers to allow it or to leave it for
 * later. The sheet is tied to a ref from the shared context, so other code that has the ref can
 * control it, and both buttons close it through the same dismiss function. Only the allowing
 * button also calls onAllow, where the caller goes on to the actual request.
 */
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useLocationPermissionModal } from './use-location-permission-modal';

const texts = defineTexts({
  LocationSheetTitle: 'Let your driver find you',
  LocationSheetReason: 'We set your pickup for you, and show the rides and stops near you.',
  LocationSheetAllow: 'Use my location',
  LocationSheetLater: 'Not now',
});

/** Says why the app wants the rider's position before the system asks, which may ask only once. */
export function LocationPermissionModal({ onAllow }: { onAllow(): void }) {
  const theme = useTheme();
  // Used as the padding below the buttons, which keeps them clear of the system's bar at the
  // bottom edge.
  const { bottom } = useSafeAreaInsets();
  const { locationPermissionModalRef } = useRefsContext();
  const { dismissLocationPermissionModal } = useLocationPermissionModal();
  // The sheet is told to close before onAllow runs, so that whatever the caller shows next doesn't
  // have to compete with it. Choosing later only closes the sheet, and the caller isn't told.
  const allow = () => {
    dismissLocationPermissionModal();
    onAllow();
  };
  return (
    <PopUpModal
      sheetRef={locationPermissionModalRef}
      borderRadius={24}
      contentStyle={[tailwind.style('px-6 pt-6'), { paddingBottom: bottom }]}
    >
      <View style={theme.style('w-14 h-14 mb-4 rounded-full items-center justify-center bg-fill')}>
        <LineIcon name="locate" size={28} />
      </View>
      <Text textKey={texts.LocationSheetTitle} type="title-2" accessibilityRole="header" />
      <Text
        textKey={texts.LocationSheetReason}
        type="subhead-2"
        tone="muted"
        style={tailwind.style('mt-2')}
      />
      <View style={tailwind.style('gap-3 mt-6')}>
        <Button textKey={texts.LocationSheetAllow} testID="location-allow" onPress={allow} />
        <Button
          type="secondary"
          textKey={texts.LocationSheetLater}
          testID="location-later"
          onPress={dismissLocationPermissionModal}
        />
      </View>
    </PopUpModal>
  );
}
