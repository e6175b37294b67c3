/*
 * Draws the bar that offers a restart once an update has been downloaded. `AppUpdatePrompt` takes
 * visibility, offset and handler from the hook and passes the last two to the bar, which keeps no
 * state of its own. The bar is drawn through the portal host `root`, so its place is measured from
 * there and not from the screen that holds the prompt.
 */
import { Portal } from '@gorhom/portal';
import { View } from 'react-native';
import { TouchableOpacity } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { shellLabels } from '../shell-labels';
import { useAppUpdateRestartSnackbar } from './use-app-update-restart-snackbar';

interface AppUpdateRestartSnackbarProps {
  /**
   * The handler passed below hides the bar first and then starts the installation.
   */
  onRestart: () => void;
  /** How far above the screen's lower edge the bar lies. */
  bottomOffset: number;
}

/** Says that an update is ready and offers the restart that installs it. */
const AppUpdateRestartSnackbar = ({ onRestart, bottomOffset }: AppUpdateRestartSnackbarProps) => {
  // Needed for the accessibility label only, as `Text` looks up its own `textKey`.
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Portal hostName="root">
      <View
        accessibilityLiveRegion="polite"
        style={[
          theme.style(
            'absolute left-4 right-4 flex-row items-center gap-3 ps-4 pe-2 py-2 rounded-2xl bg-inverse',
          ),
          {
            bottom: bottomOffset,
            zIndex: 999,
            elevation: 999,
            boxShadow: '0 8px 24px rgba(20, 23, 31, 0.24)',
          },
        ]}
      >
        <Text
          textKey="UpdateJustDownloaded"
          type="body"
          numberOfLines={2}
          tone="onInverse"
          style={theme.style('flex-1')}
        />
        <TouchableOpacity
          testID="app-update-restart-button"
          eventName="app_update_restart_button"
          accessibilityRole="button"
          accessibilityLabel={t(shellLabels.RestartAppToApplyUpdate)}
          onPress={onRestart}
          style={theme.style('h-11 px-3 items-center justify-center')}
        >
          <Text textKey="Restart" type="callout-2" style={theme.style('text-accent uppercase')} />
        </TouchableOpacity>
      </View>
    </Portal>
  );
};

/** Lets a screen offer downloaded updates while it is in front. */
export function AppUpdatePrompt() {
  // The hook runs even while nothing is drawn. So a download that ends while the rider is on
  // another screen or finding a ride is remembered, and the bar appears once they are back at
  // rest.
  const { isVisible, bottomOffset, handleRestart } = useAppUpdateRestartSnackbar();
  return isVisible && <AppUpdateRestartSnackbar onRestart={handleRestart} bottomOffset={bottomOffset} />;
}
