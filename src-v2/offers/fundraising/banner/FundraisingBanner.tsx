/*
 * Shows a fundraising goal with its progress and lets the rider give to it. While
 * `contributedAmount` is null it offers preset chips and a custom amount; after that it shows the
 * thanks with an edit button. Contributions, sending state and amounts all come from the parent,
 * which the presses report to. The banner itself remembers only which amount it has celebrated, so
 * that the confetti doesn't start again on later renders.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { Image } from '@/design/pictures/Image';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { formatCurrencyWithSymbol } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import { AmountChip } from '../AmountChip';
import { fundraisingTexts as texts } from '../fundraising-texts';
import { GoalProgress } from '../GoalProgress';
import { FundraisingConfetti } from './FundraisingConfetti';

interface FundraisingBannerProps {
  title: string;
  targetAmount: string;
  fundedAmount: string;
  progressPercent: number;
  /**
   * The amounts serve as React keys and test ids, so they must be distinct.
   */
  presetAmounts: readonly number[];
  /** What the rider gives on this ride, in rupees. */
  contributedAmount: number | null;
  celebrationAmount: number | null;
  /**
   * Disables all the chips, or puts the edit button into its loading state. `pendingAmount` then
   * singles out the one preset that shows as busy.
   */
  submitInFlight: boolean;
  /** What is being sent right now. */
  pendingAmount: number | null;
  /**
   * Called when the header with the title and progress is pressed. It carries no amount, unlike
   * `onContributePreset`.
   */
  onContribute(): void;
  onContributePreset(amount: number): void;
  onCustomPress(): void;
  onEditContribution(): void;
}

/** Each amount is celebrated once, and again after it has been taken back or changed. */
function useCelebration(celebrationAmount: number | null) {
  // The last amount whose confetti has finished, or null. With 50 to celebrate, the confetti shows
  // until its end stores 50 here; a change to 100 differs from 50 and shows it again.
  const [celebratedAmount, setCelebratedAmount] = useState<number | null>(null);
  // Forgets the amount once there is nothing to celebrate, so giving 50, taking it back and giving
  // 50 again celebrates twice. Setting state during render is allowed here because the condition
  // turns false at once, which prevents a loop.
  if (celebrationAmount === null && celebratedAmount !== null) setCelebratedAmount(null);
  return {
    showConfetti: celebrationAmount !== null && celebrationAmount !== celebratedAmount,
    onConfettiFinish: () => setCelebratedAmount(celebrationAmount),
  };
}

/** The health-insurance goal of the ride's driver, to which one press gives. */
export function FundraisingBanner(props: FundraisingBannerProps) {
  const { title, contributedAmount, celebrationAmount, onContribute } = props;
  const t = useTranslate();
  const theme = useTheme();
  // The amount is also the confetti's key, so a change halfway through mounts a new animation with
  // its own start time instead of carrying on with the old one.
  const { showConfetti, onConfettiFinish } = useCelebration(celebrationAmount);
  return (
    <View
      testID="fundraising-banner"
      style={theme.style('p-4 gap-4 rounded-3xl bg-infoSoft overflow-hidden')}
    >
      <Pressable
        testID="fundraising_banner_open"
        eventName="fundraising_banner_open"
        accessibilityRole="button"
        accessibilityHint={t(texts.SeeTheGoal)}
        onPress={onContribute}
        style={theme.style('flex-row items-center gap-3')}
      >
        <Image image="fundraising_jar" resizeMode="contain" style={theme.style('w-14 h-16')} />
        <View style={theme.style('flex-1 gap-2')}>
          <Text textWithoutTranslation={title} type="subhead-700" />
          <GoalProgress {...props} />
        </View>
      </Pressable>
      {contributedAmount === null ? <Presets {...props} /> : <Thanks {...props} amount={contributedAmount} />}
      {showConfetti && <FundraisingConfetti key={celebrationAmount} onFinish={onConfettiFinish} />}
    </View>
  );
}

/**
 * With a preset of 50 being sent, all chips are disabled, but the chip for 50 is marked busy and
 * keeps its full opacity. A custom amount that matches no preset leaves no chip busy.
 */
function Presets(props: FundraisingBannerProps) {
  const { presetAmounts, submitInFlight, pendingAmount, onContributePreset, onCustomPress } = props;
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row flex-wrap gap-2')}>
      {presetAmounts.map(amount => (
        <AmountChip
          key={amount}
          testID={`fundraising_preset_${amount}`}
          eventName="fundraising_preset"
          amount={amount}
          label={t(texts.GiveAmount, [formatCurrencyWithSymbol(amount, 'INR')])}
          isBusy={pendingAmount === amount}
          disabled={submitInFlight}
          onPress={() => onContributePreset(amount)}
        />
      ))}
      <AmountChip
        testID="fundraising_custom"
        textKey={texts.OtherAmount}
        disabled={submitInFlight}
        onPress={onCustomPress}
      />
    </View>
  );
}

/**
 * Takes `amount` separately because `contributedAmount` may be null. The caller renders this only
 * when it isn't, and a contribution of 0 would count as given too.
 */
function Thanks({ amount, submitInFlight, onEditContribution }: FundraisingBannerProps & { amount: number }) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <View style={theme.style('flex-1')}>
        <Text
          testID="fundraising-given"
          textKey={texts.YouGaveAmount}
          args={[formatCurrencyWithSymbol(amount, 'INR')]}
          type="body-1"
        />
        <Text textKey={texts.ContributionIsAddedToFare} type="body-4" tone="muted" />
      </View>
      <Button
        testID="fundraising_edit"
        type="secondary"
        size="md"
        textKey="Edit"
        isLoading={submitInFlight}
        onPress={onEditContribution}
      />
    </View>
  );
}
