/*
 * Shows a pill that asks for the notification permission and fades out once it is granted. The
 * permission hook supplies the state and the action for a press, which either asks the system or
 * opens the settings. No callback is given for a grant, so unlike the nudge card this changes no
 * categories. The hint about a block appears below the pressable part after a press has met that
 * block.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { IconTile } from '@/design/icons/IconTile';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { push } from '@/platform/push/push';
import { notificationTexts } from '../notification-texts';
import { BlockedHint } from './BlockedHint';
import { useNotificationPermission } from './use-notification-permission';

/** Asks for the notification permission, for as long as it is missing and would bring something. */
export function NotificationPromptPill({ style }: { style?: StyleProp<ViewStyle> }) {
  const theme = useTheme();
  const { isChecked, isGranted, needsExplaining, requestOrOpenSettings } = useNotificationPermission();
  // Stands after the hooks, which must run in the same order on each render. Waiting for the check
  // keeps the pill from flashing up on an outdated stored answer.
  if (!push.isServed || !isChecked || isGranted) return null;
  return (
    <Animated.View
      entering={FadeIn}
      exiting={FadeOut.duration(150)}
      style={[theme.style('rounded-3xl bg-infoSoft'), style]}
    >
      <Pressable
        testID="notification-prompt-pill"
        eventName="notification_prompt_pill"
        accessibilityRole="button"
        onPress={() => void requestOrOpenSettings()}
        style={theme.style('flex-row items-center gap-3 p-4')}
      >
        <View style={theme.style('flex-1 gap-0.5')}>
          <Text textKey={notificationTexts.NeverMissAnImportantUpdate} type="subhead-3" />
          <View style={theme.style('flex-row items-center gap-1')}>
            <Text textKey={notificationTexts.TurnOnNotification} type="body-1" tone="info" />
            <LineIcon name="arrow-right" size={16} color={theme.info} />
          </View>
        </View>
        <IconTile name="bell" look="accent" size={44} />
      </Pressable>
      {needsExplaining && <BlockedHint />}
    </Animated.View>
  );
}
