import { Image, StyleSheet, View } from 'react-native';
import { Button } from '@/design/button/Button';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { fundraisingTexts as texts } from '../fundraising-texts';
import { AmountChoice } from './AmountChoice';
import { ContributeButton } from './ContributeButton';
import { type ContributionChoiceProps, ContributionSheet } from './ContributionSheet';
import { useContributionAmount } from './use-contribution-amount';

interface RideFundraisingEditSheetProps extends ContributionChoiceProps {
  driverPhotoUri?: string;
}

/** Changes a contribution, or takes it back. */
export const RideFundraisingEditSheet = (props: RideFundraisingEditSheetProps) => (
  <ContributionSheet sheetRef={props.sheetRef}>
    <EditContribution {...props} />
  </ContributionSheet>
);

function EditContribution(props: RideFundraisingEditSheetProps) {
  const { sheetRef, title, driverPhotoUri, maxAmount, submitInFlight, onContribute, onRemove } = props;
  const t = useTranslate();
  const theme = useTheme();
  const amount = useContributionAmount(props);
  const close = () => sheetRef.current?.dismiss();
  return (
    <SheetFrame testID="fundraising-edit-sheet">
      <View style={theme.style('flex-row items-center gap-3')}>
        <View style={[theme.style('bg-fill'), styles.avatar]}>
          {driverPhotoUri ? (
            <Image aria-hidden source={{ uri: driverPhotoUri }} style={styles.avatar} />
          ) : (
            <LineIcon name="user" size={24} color={theme.muted} />
          )}
        </View>
        <Text
          textWithoutTranslation={title}
          type="subhead-700"
          accessibilityRole="header"
          style={theme.style('flex-1')}
        />
        <RoundButton
          testID="fundraising_edit_close"
          size={36}
          hitSlop={8}
          accessibilityLabel={t('Close')}
          onPress={close}
        >
          <LineIcon name="close" size={18} />
        </RoundButton>
      </View>
      <AmountChoice
        name="fundraising_edit"
        amount={amount}
        maxAmount={maxAmount}
        submitInFlight={submitInFlight}
        onPresetPress={amount.selectPreset}
      />
      <View style={theme.style('gap-1')}>
        <ContributeButton
          testID="fundraising_edit_contribute"
          amount={amount}
          submitInFlight={submitInFlight}
          onPress={() => void onContribute(amount.effectiveAmount).then(close)}
        />
        <Button
          testID="fundraising_edit_remove"
          type="clear"
          textColor={theme.danger}
          textKey={texts.RemoveContribution}
          disabled={submitInFlight}
          onPress={() => void onRemove().then(close)}
        />
      </View>
    </SheetFrame>
  );
}

const styles = StyleSheet.create({
  avatar: {
    width: 45,
    height: 45,
    borderRadius: 22.5,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
