import { View } from 'react-native';
import { Image } from '@/design/pictures/Image';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { fundraisingTexts as texts } from '../fundraising-texts';
import { GoalProgress } from '../GoalProgress';
import { AmountChoice } from './AmountChoice';
import { ContributeButton } from './ContributeButton';
import { type ContributionChoiceProps, ContributionSheet } from './ContributionSheet';
import { FamilyPhotoCard } from './FamilyPhotoCard';
import { useContributionAmount } from './use-contribution-amount';

interface RideFundraisingSheetProps extends ContributionChoiceProps {
  fundedAmount: string;
  targetAmount: string;
  progressPercent: number;
}

/** What the driver saves for, and how much the rider adds. */
export const RideFundraisingSheet = (props: RideFundraisingSheetProps) => (
  <ContributionSheet sheetRef={props.sheetRef}>
    <Goal {...props} />
  </ContributionSheet>
);

function Goal(props: RideFundraisingSheetProps) {
  const { sheetRef, title, currentAmount, maxAmount, submitInFlight, onContribute, onRemove } = props;
  const theme = useTheme();
  const amount = useContributionAmount(props);
  const close = () => sheetRef.current?.dismiss();

  /** A second press on an amount lets it go; on the one that is given, it takes that back. */
  const onPresetPress = (preset: number) => {
    const wasSelected = !amount.isCustom && amount.selectedAmount === preset;
    if (wasSelected && preset === currentAmount) void onRemove().then(close);
    else amount.selectPreset(wasSelected ? null : preset);
  };
  return (
    <SheetFrame testID="fundraising-sheet">
      <FamilyPhotoCard />
      <View style={theme.style('flex-row items-center gap-3')}>
        <Image image="fundraising_jar" resizeMode="contain" style={theme.style('w-14 h-16')} />
        <View style={theme.style('flex-1 gap-1')}>
          <Text textWithoutTranslation={title} type="title-3" accessibilityRole="header" />
          <Text textKey={texts.ContributionGoalIntro} type="body-4" tone="muted" />
        </View>
      </View>
      <GoalProgress {...props} />
      <AmountChoice
        name="fundraising"
        amount={amount}
        maxAmount={maxAmount}
        submitInFlight={submitInFlight}
        onPresetPress={onPresetPress}
      />
      <ContributeButton
        testID="fundraising_contribute"
        amount={amount}
        submitInFlight={submitInFlight}
        onPress={() => void onContribute(amount.effectiveAmount).then(close)}
      />
      <Text
        textKey={texts.ContributionIsAddedToFare}
        type="body-4"
        tone="muted"
        style={theme.style('text-center')}
      />
    </SheetFrame>
  );
}
