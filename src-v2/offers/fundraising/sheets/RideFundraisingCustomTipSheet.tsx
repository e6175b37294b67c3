import { View } from 'react-native';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { fundraisingTexts as texts } from '../fundraising-texts';
import { ContributeButton } from './ContributeButton';
import { ContributionSheet, type ContributionSheetProps } from './ContributionSheet';
import { CustomAmountField } from './CustomAmountField';
import { useContributionAmount } from './use-contribution-amount';

/** For an amount of the rider's own. */
export const RideFundraisingCustomTipSheet = (props: ContributionSheetProps) => (
  <ContributionSheet sheetRef={props.sheetRef}>
    <CustomTip {...props} />
  </ContributionSheet>
);

function CustomTip({ sheetRef, maxAmount, submitInFlight, onContribute }: ContributionSheetProps) {
  const t = useTranslate();
  const theme = useTheme();
  const amount = useContributionAmount({
    presetAmounts: [],
    currentAmount: null,
    maxAmount,
    customOnly: true,
  });
  const close = () => sheetRef.current?.dismiss();
  const onSubmitPress = () => void onContribute(amount.effectiveAmount).then(close);
  return (
    <SheetFrame testID="custom-tip-sheet">
      <View style={theme.style('flex-row items-center gap-3')}>
        <RoundButton
          testID="custom_tip_back"
          eventName="fundraising_custom_tip_back"
          accessibilityLabel={t('Back')}
          onPress={close}
        >
          <LineIcon name="arrow-left" size={20} />
        </RoundButton>
        <Text textKey={texts.customtip} type="title-3" accessibilityRole="header" />
      </View>
      <CustomAmountField
        testID="custom_tip_input"
        amount={amount}
        maxAmount={maxAmount}
        editable={!submitInFlight}
      />
      <ContributeButton
        testID="custom_tip_submit"
        eventName="fundraising_custom_tip_contribute"
        amount={amount}
        submitInFlight={submitInFlight}
        onPress={onSubmitPress}
      />
    </SheetFrame>
  );
}
