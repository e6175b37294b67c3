/*
 * Explains one voucher in a sheet: picture, titles, steps, code and terms, in that order. Parts
 * without content are left out, so a sparse voucher gives a shorter sheet and not empty boxes. It
 * has no open or closed state of its own: the parent mounts it to show it and removes it in
 * onClose.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { CodeBox } from './CodeBox';
import type { Reward } from './reward-mappings';
import { rewardTexts as texts } from './reward-texts';

interface VoucherDetailSheetProps {
  reward: Reward;
  /**
   * Lets the caller hide the code even if the voucher has one. An empty code is hidden regardless.
   */
  showOfferCode: boolean;
  /**
   * The parent has to stop rendering the sheet here.
   */
  onClose(): void;
  /** Missing where the voucher has no terms. */
  onTermsPress?(): void;
}

/**
 * Draws the steps as a timeline. Each dot is followed by a line that stretches to the height of
 * its text, except the last: three steps give three dots and two lines.
 */
function Steps({ steps }: { steps: readonly string[] }) {
  const theme = useTheme();
  return (
    <View style={theme.style('rounded-2xl bg-page p-4')}>
      <Text textKey={texts.HowToRedeem} type="subhead-700" style={theme.style('mb-2')} />
      {steps.map((step, index) => (
        <View key={step} style={theme.style('flex-row gap-3')}>
          <View style={theme.style('items-center w-3')}>
            <View style={theme.style('w-2.5 h-2.5 mt-1.5 rounded-full bg-info')} />
            {index < steps.length - 1 && <View style={theme.style('flex-1 w-0.5 bg-line')} />}
          </View>
          <Text textWithoutTranslation={step} type="body-2" style={theme.style('flex-1 pb-3')} />
        </View>
      ))}
    </View>
  );
}

/** How a voucher is used. */
export function VoucherDetailSheet({
  reward,
  showOfferCode,
  onClose,
  onTermsPress,
}: VoucherDetailSheetProps) {
  const theme = useTheme();
  // Added as bottom padding, so the last row stays clear of the system's area at the edge of the
  // screen.
  const { bottom } = useSafeAreaInsets();
  // A missing or empty hero picture is replaced by a gift box on a lower panel. The terms note and
  // the terms link are independent: either can appear without the other.
  const { heroImageUri, voucherTitle, subtitle, steps, termsNote, offerCode } = reward;
  return (
    <ShownSheet showCloseButton onClose={onClose}>
      <View style={[theme.style('px-4 pt-4 gap-4'), { paddingBottom: bottom }]}>
        {heroImageUri ? (
          <Image
            aria-hidden
            image={heroImageUri}
            resizeMode="cover"
            style={{ width: '100%', height: 140, borderRadius: 16 }}
          />
        ) : (
          <View style={theme.style('h-24 rounded-2xl bg-infoSoft items-center justify-center')}>
            <Image aria-hidden image="zv_ic_gift_box" style={{ width: 130, height: 76 }} />
          </View>
        )}
        <View>
          <Text textWithoutTranslation={voucherTitle} type="title-3" accessibilityRole="header" />
          <Text textWithoutTranslation={subtitle} type="body-2" tone="muted" />
        </View>
        {steps.length > 0 && <Steps steps={steps} />}
        {showOfferCode && offerCode !== '' && <CodeBox code={offerCode} />}
        <View>
          {termsNote && <Text textWithoutTranslation={termsNote} type="body-4" tone="muted" />}
          {onTermsPress && (
            <Pressable
              testID="voucher-terms"
              eventName="voucher-terms"
              accessibilityRole="link"
              onPress={onTermsPress}
              style={theme.style('h-11 justify-center self-start')}
            >
              <Text
                textKey={texts.TermsandConditions}
                type="body-5"
                style={{ textDecorationLine: 'underline' }}
              />
            </Pressable>
          )}
        </View>
      </View>
    </ShownSheet>
  );
}
