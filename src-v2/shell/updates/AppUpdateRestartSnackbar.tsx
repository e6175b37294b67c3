import { Portal } from '@gorhom/portal';
import { View } from 'react-native';
import { TouchableOpacity } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { useAppUpdateRestartSnackbar } from './use-app-update-restart-snackbar';

interface AppUpdateRestartSnackbarProps {
  onRestart: () => void;
  /** How far above the screen's lower edge the bar lies. */
  bottomOffset: number;
}

/** Says that an update is ready and offers the restart that installs it. */
export const AppUpdateRestartSnackbar = ({ onRestart, bottomOffset }: AppUpdateRestartSnackbarProps) => (
  <Portal hostName="root">
    <View
      accessibilityLiveRegion="polite"
      style={[
        tailwind.style(
          'absolute left-4 right-4 flex-row items-center gap-3 pl-4 pr-2 py-2 rounded-2xl bg-neutral900',
        ),
        { bottom: bottomOffset, zIndex: 999, elevation: 999, boxShadow: '0 8px 24px rgba(20, 23, 31, 0.24)' },
      ]}
    >
      <Text
        textWithoutTranslation="An update has just been downloaded."
        type="body"
        numberOfLines={2}
        style={tailwind.style('flex-1 text-white')}
      />
      <TouchableOpacity
        testID="app-update-restart-button"
        eventName="app_update_restart_button"
        accessibilityRole="button"
        accessibilityLabel="Restart app to apply update"
        onPress={onRestart}
        style={tailwind.style('h-11 px-3 items-center justify-center')}
      >
        <Text textWithoutTranslation="RESTART" type="callout-2" style={{ color: colors.yellow550 }} />
      </TouchableOpacity>
    </View>
  </Portal>
);

/** Lets a screen offer downloaded updates while it is in front. */
export function AppUpdatePrompt() {
  const { isVisible, bottomOffset, handleRestart } = useAppUpdateRestartSnackbar();
  return isVisible && <AppUpdateRestartSnackbar onRestart={handleRestart} bottomOffset={bottomOffset} />;
}
