/*
 * Draws one strip: the ride's title text on the left and, at a stage where the driver has arrived,
 * the time waited on the right. Title and stage come from the header's hook and the time from the
 * dynamic island's. Only the title sits in a live region, so a screen reader speaks up for a new
 * state and not for each change of the time.
 */
import { View } from 'react-native';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { useDynamicIsland } from '../../floating/use-dynamic-island';
import { rideLabels } from '../../ride-labels';
import { isWaitingCharged, stageTable } from '../../stage/stage-table';
import { useRideHeaderTitleText } from '../header/use-ride-header-title-text';

/**
 * How the ride stands, for what covers its screen: "Your driver has arrived", and how long they have waited.
 */
export function RideStateLine({ bookingId }: { bookingId: string }) {
  const t = useTranslate();
  const theme = useTheme();
  const { titleText, stage } = useRideHeaderTitleText(bookingId);
  const { displayIconValue: waited } = useDynamicIsland(bookingId);
  // Goes by the badge, so whichever stages the table gives 'driverArrived' share the look.
  const isWaiting = stageTable[stage].badge === 'driverArrived';
  if (!titleText) return null;
  return (
    <View
      testID="chat-ride-state"
      style={theme.style('flex-row items-center gap-3 px-4 py-2', isWaiting ? 'bg-successSoft' : 'bg-fill')}
    >
      <View accessibilityLiveRegion="polite" style={theme.style('flex-1')}>
        <Text textWithoutTranslation={titleText} type="body-1" />
      </View>
      {isWaiting && !!waited && (
        <Text
          textWithoutTranslation={waited}
          accessibilityLabel={t(rideLabels.WaitingTimeOf, [waited])}
          type="body-1"
          tone={isWaitingCharged(stage) ? 'danger' : undefined}
          style={{ fontVariant: ['tabular-nums'] }}
        />
      )}
    </View>
  );
}
