/*
 * Shows a strip on the ride that leads to the number-sharing setting. The ride and the rider's
 * consent go to two hooks: one opts the rider in and records the ride, the other decides from that
 * record whether the strip is visible.
 */
import { useRide } from '@/booking/use-ride';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { useTranslate } from '@/i18n/translate';
import { useShareNumberConsent } from '@/safety/settings/use-share-number-consent';
import { useNumberConsentNotice, useNumberConsentNoticeEffects } from './use-number-consent-notice';

const texts = defineTexts({
  ShareNumberNoticeTitle: 'Your driver can see your number',
  ShareNumberNoticeManage: 'Manage',
  ShareNumberNoticeManageHint: 'Opens the setting for sharing your number',
});

/**
 * The whole strip is one button, so a press on the title also counts as "Manage".
 */
function NumberConsentNoticeBase({ onManage }: { onManage(): void }) {
  const t = useTranslate();
  const theme = useTheme();
  return (
    <Pressable
      testID="share_number_notice_manage"
      eventName="share_number_notice_manage"
      accessibilityRole="button"
      accessibilityHint={t(texts.ShareNumberNoticeManageHint)}
      onPress={onManage}
      style={theme.style('flex-row items-center gap-2 min-h-12 px-4 py-2 rounded-2xl bg-page')}
    >
      <LineIcon name="phone" size={16} color={theme.success} />
      <Text
        textKey={texts.ShareNumberNoticeTitle}
        type="body-4"
        numberOfLines={3}
        style={theme.style('flex-1')}
      />
      <Text textKey={texts.ShareNumberNoticeManage} type="body-5" numberOfLines={1} />
      <LineIcon name="chevron-right" size={16} />
    </Pressable>
  );
}

/** Tells the rider that the number is shared, and leads to where that is changed. */
export function NumberConsentNotice({ bookingId }: { bookingId: string }) {
  const { ride } = useRide(bookingId);
  const sharing = useShareNumberConsent();
  // Must run even while nothing is visible. The notice is scheduled by the ride's place in the
  // recorded list; without the recording that place would stay -1 and the notice would never
  // appear.
  useNumberConsentNoticeEffects(sharing, ride);
  const { visible, onManage } = useNumberConsentNotice(sharing, ride);
  return visible ? <NumberConsentNoticeBase onManage={onManage} /> : null;
}
