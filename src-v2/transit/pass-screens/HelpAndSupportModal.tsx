/*
 * Shows a sheet with the ways to get help with a pass: the questions about bus passes and, if the
 * app's config has a support number, a phone call. The sheet keeps no state of its own; the parent
 * shows it and takes it away through the close callback.
 */
import { quietly } from '@/app/async/quietly';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { OpeningText } from '@/design/accessibility/OpeningText';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { openOutside } from '@/platform/links/incoming-links';
import { openQuestionsAbout } from '@/support/faq/open-questions';
import { passTexts as texts } from '../passes/pass-texts';

interface HelpAndSupportModalProps {
  /**
   * Has to unmount the sheet.
   */
  onClose(): void;
}

export function HelpAndSupportModal({ onClose }: HelpAndSupportModalProps) {
  const theme = useTheme();
  // Without a number both the line about calling and the call button are left out. The double
  // negation makes an empty value false, which React renders as nothing.
  const { DUVSupportNumber } = useAppSelector(selectAppConfig).screenConfig.helpAndSupport;
  return (
    <ShownSheet onClose={onClose}>
      <SheetFrame testID="pass-support-sheet">
        <OpeningText textKey={texts.GetSupport} type="title-3" accessibilityRole="header" delayMs={200} />
        {!!DUVSupportNumber && <Text textKey={texts.ContactDuvSupport} type="body-2" tone="muted" />}
        <Button
          type="secondary"
          textKey={texts.HelpandSupport}
          testID="pass_help_and_support"
          onPress={() => {
            // The sheet closes before the questions open, so it doesn't stay over them. The call
            // button leaves it open.
            onClose();
            void openQuestionsAbout('BUS_PASS');
          }}
        />
        {!!DUVSupportNumber && (
          <Button
            textKey={texts.Call}
            prefix={<LineIcon name="phone" size={18} color={theme.onPrimary} />}
            testID="pass_call_support"
            onPress={() =>
              void quietly('Error opening phone dialer:', () => openOutside(`tel:${DUVSupportNumber}`))
            }
          />
        )}
      </SheetFrame>
    </ShownSheet>
  );
}
