/*
 * Shows one row that either offers live location sharing or tells how the running one is doing. A
 * status from `useSharingStatus` switches the title, colours the pin and replaces the hint;
 * without one the row is a plain offer. Pressing it calls `shareLiveLocation` in both cases, and
 * the sheets from the same hook are rendered inside the card.
 */
import { LineIcon } from '@/design/icons/LineIcon';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { SafetyActionRow } from '../../parts/SafetyActionRow';
import { SafetyCard } from '../../parts/SafetyCard';
import { safetyTexts } from '../../safety-texts';
import { silenceWords, useSilence } from '../position-news';
import { sharingTexts } from './sharing-texts';
import { useLiveLocationSheets, useSharingStatus } from './use-live-location-sheets';

/** Offers to share the live location, or says that it is being shared. */
export function LiveLocationSection() {
  const theme = useTheme();
  const { shareLiveLocation, sheets } = useLiveLocationSheets();
  const status = useSharingStatus();
  const silence = useSilence();
  // Silence turns the pin and the text to a warning, and its words take the place of the status.
  // It shows only while there is a status, so silence alone changes nothing in the offer.
  const tone = silence ? 'warning' : 'success';
  return (
    <SafetyCard>
      <SafetyActionRow
        testID="safety_share_live_location"
        icon={<LineIcon name="pin" size={22} color={status ? theme[tone] : undefined} />}
        titleTextKey={status ? sharingTexts.LiveLocationTitle : safetyTexts.ShareLiveLocation}
        descriptionTextKey={status ? undefined : sharingTexts.LiveLocationHint}
        status={
          status && (
            <Text
              testID="sharing-status"
              {...(silence ? silenceWords(silence) : { textWithoutTranslation: status })}
              type="body-5"
              tone={tone}
            />
          )
        }
        onPress={shareLiveLocation}
      />
      {sheets}
    </SafetyCard>
  );
}
