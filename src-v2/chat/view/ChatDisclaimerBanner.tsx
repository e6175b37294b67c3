/*
 * Shows a privacy note with a link to the policy and, below it, a line about automatic
 * translation. The app's name and the policy's address both come from the app configuration in the
 * store, so nothing has to be passed in. The link is nested in the note's text, which lets it run
 * on in the same paragraph, and a tap opens the policy outside the app.
 */
import { View } from 'react-native';
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { openOutside } from '@/platform/links/incoming-links';
import { chatIcons } from '../chat-icons';
import { chatTexts } from '../chat-texts';

/** What stands before the first message: who may read the chat, and that it is translated. */
export function ChatDisclaimerBanner() {
  // Needed for the link's accessibility label alone, since the visible texts are given as keys.
  // The label has a text of its own because the short link text doesn't say what it leads to.
  const t = useTranslate();
  const theme = useTheme();
  const { textConfig, constants } = useAppSelector(selectAppConfig);
  return (
    <View style={theme.style('gap-3 py-3 mb-3 border-b border-line')}>
      <View style={theme.style('px-4 py-2.5 rounded-2xl bg-page')}>
        <Text
          textKey={chatTexts.ChatPrivacyDisclaimer}
          args={[textConfig.appReadableName]}
          type="body-6"
          tone="muted"
          style={theme.style('text-center')}
        >
          {' '}
          <Text
            testID="chat-disclaimer-learn-more"
            textKey={chatTexts.LearnMore}
            type="body-7"
            accessibilityRole="link"
            accessibilityLabel={t(chatTexts.LearnMoreAboutChatPrivacy)}
            onPress={() =>
              quietly('Failed to open the privacy policy:', () => openOutside(constants.privacyPolicyLink))
            }
            style={theme.style('underline')}
          />
        </Text>
      </View>
      <View style={theme.style('flex-row items-center justify-center gap-1.5')}>
        <LineIcon name={chatIcons.translate} size={16} color={theme.muted} />
        <Text textKey={chatTexts.ChatMessagesAutoTranslated} type="body-6" tone="muted" />
      </View>
    </View>
  );
}
