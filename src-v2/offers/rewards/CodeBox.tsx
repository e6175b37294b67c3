/*
 * Shows a voucher code in a dashed frame and makes the code itself the thing to press for copying.
 * It doesn't check for an empty code; the screens that use it leave the box out in that case.
 */
import { View } from 'react-native';
import { CopyButton } from '@/design/button/CopyButton';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { rewardTexts as texts } from './reward-texts';

/** A voucher's code, with a button that copies it. */
export function CodeBox({ code }: { code: string }) {
  // The copy button takes a finished string as its label, so the text with the code in it is
  // translated here.
  const t = useTranslate();
  const theme = useTheme();
  return (
    <View
      style={[
        theme.style('self-stretch items-center rounded-2xl bg-infoSoft border-2 px-4 py-3 gap-1'),
        { borderStyle: 'dashed', borderColor: theme.info },
      ]}
    >
      <Text textKey={texts.RewardCode} type="body-4" tone="muted" />
      <CopyButton testID="copy-reward-code" value={code} label={t(texts.CopyRewardCode, [code])}>
        <Text textWithoutTranslation={code} type="title-2" />
      </CopyButton>
    </View>
  );
}
