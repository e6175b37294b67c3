/*
 * Shows the rewards as rows on one card, or a picture with an offer to book a ride when there are
 * none. LoadedContent decides from the query which of these appears, so the row code runs only
 * with loaded rewards. A press hands the whole reward back to the caller, which does the
 * navigating.
 */
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { cardShadow } from '@/design/lists/card-shadow';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { type Loadable, LoadedContent } from '@/design/screen/LoadedContent';
import { Screen } from '@/design/screen/Screen';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import type { Reward } from './reward-mappings';
import { rewardTexts as texts } from './reward-texts';

interface RewardItemProps {
  reward: Reward;
  /**
   * The last row has no line below it, as the card ends there.
   */
  isLast: boolean;
  onPress(): void;
}

/**
 * One row with logo, title and a line of facts. Without a logo address, a gift icon fills the same
 * square, so the titles stay aligned.
 */
function RewardItem({ reward, isLast, onPress }: RewardItemProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { id, title, platform, expiryText, isExpiryWorded, brandLogoUri } = reward;
  // A plain date is wrapped in "Valid until {0}", while wording from the campaign is shown
  // untouched. An empty text passes through unwrapped, so no "Valid until" appears without a date.
  const expiry = expiryText && !isExpiryWorded ? t(texts.RewardValidTill, [expiryText]) : expiryText;
  // Empty parts are dropped before joining, so no stray dot is left. "Cafe" and "Ends soon" give
  // "Cafe · Ends soon"; with no expiry it is just "Cafe".
  const facts = [platform, expiry].filter(Boolean).join(' · ');
  return (
    <Pressable
      testID={`reward-${id}`}
      eventName="my_rewards_item"
      accessibilityRole="button"
      onPress={onPress}
      style={theme.style('flex-row items-center gap-3 py-4', !isLast && 'border-b border-line')}
    >
      <View
        style={theme.style('w-12 h-12 rounded-xl overflow-hidden items-center justify-center bg-accentSoft')}
      >
        {brandLogoUri ? (
          <Image aria-hidden image={brandLogoUri} resizeMode="cover" style={{ width: 48, height: 48 }} />
        ) : (
          <LineIcon name="gift" size={24} />
        )}
      </View>
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={title} type="subhead-700" numberOfLines={2} />
        <Text textWithoutTranslation={facts} type="body-4" tone="muted" numberOfLines={2} />
      </View>
      <LineIcon name="chevron-right" size={20} color={theme.faint} />
    </Pressable>
  );
}

interface MyRewardsUIProps {
  /**
   * Carries the loading state along with the rewards that could be mapped.
   */
  query: Loadable<Reward[]>;
  onRewardPress(reward: Reward): void;
  /**
   * Used only by the button of the empty state.
   */
  onBookRideNow(): void;
}

export function MyRewardsUI({ query, onRewardPress, onBookRideNow }: MyRewardsUIProps) {
  const theme = useTheme();
  return (
    <Screen titleKey={texts.MyRewards} background="page">
      <LoadedContent
        query={query}
        empty={{
          picture: <Image aria-hidden image="ic_no_rewards" style={{ width: 200, height: 117 }} />,
          titleKey: texts.YouHaveNoRewardsYet,
          descriptionKey: texts.CompleteARideToUnlockYourFirstReward,
          action: {
            textKey: texts.bookARideNow,
            testID: 'my_rewards_empty_state_book_ride_button',
            onPress: onBookRideNow,
          },
        }}
      >
        {rewards => (
          <View style={[theme.style('rounded-2xl bg-surface px-4'), cardShadow]}>
            {rewards.map((reward, index) => (
              <RewardItem
                key={reward.id}
                reward={reward}
                isLast={index === rewards.length - 1}
                onPress={() => onRewardPress(reward)}
              />
            ))}
          </View>
        )}
      </LoadedContent>
    </Screen>
  );
}
