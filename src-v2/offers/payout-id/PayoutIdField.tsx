/*
 * Draws the id input, the verify button inside it and the helper line below, and keeps no state of
 * its own. The parent hands in the text and its progress, and hears of typing and verifying
 * through callbacks. The progress picks the wording from a table here, while the button's colours
 * come from `getVerifyPillState`.
 */
import { View } from 'react-native';
import { getStringItem } from '@/app/storage/storage';
import { LineIcon } from '@/design/icons/LineIcon';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { payoutIdTexts as texts } from './payout-id-texts';
import type { PayoutIdState } from './use-payout-id';
import { getVerifyPillState } from './verify-pill';

/**
 * The `Record` type demands an entry for each state, so a new state won't compile until it has its
 * texts. `typed` and `verifying` share a helper text, which keeps the line below the field still
 * when a check starts.
 */
const looks: Record<PayoutIdState, { verifyText: AnyTextKey; helperText: AnyTextKey; tone: Tone }> = {
  typed: {
    verifyText: texts.VerifyUpiId,
    helperText: texts.EnterUpiIdInTheFormatNumberAtBankname,
    tone: 'muted',
  },
  verifying: {
    verifyText: texts.VerifyingUpiId,
    helperText: texts.EnterUpiIdInTheFormatNumberAtBankname,
    tone: 'muted',
  },
  verified: { verifyText: texts.VerifiedUpiId, helperText: texts.UpiIdVerified, tone: 'success' },
  failed: { verifyText: texts.FailedUpiId, helperText: texts.UpiIdVerificationFailed, tone: 'danger' },
};

interface PayoutIdFieldProps {
  upiId: string;
  state: PayoutIdState;
  /**
   * Has to bring the state back to `typed`, or the button stays disabled after a failure wherever
   * `canTryAgain` is false.
   */
  onChangeUpiId(text: string): void;
  /**
   * The keyboard's submit key calls this as well as the button, whose disabled state doesn't hold
   * it back. The receiver must therefore cope with an empty text or a running check, as `verify`
   * in `usePayoutId` does by returning false.
   */
  onVerifyPress(): void;
  /** A failed id can be sent once more as it is. Otherwise it has to be changed first. */
  canTryAgain: boolean;
  inputId: string;
  /**
   * Serves both as the button's test id and as its event name, so renaming it changes the two
   * together.
   */
  verifyId: string;
}

/** Where a UPI id is typed and verified, with a line below it that says how that went. */
export function PayoutIdField(props: PayoutIdFieldProps) {
  const { upiId, state, onChangeUpiId, onVerifyPress, canTryAgain } = props;
  const t = useTranslate();
  const theme = useTheme();
  const pillState = getVerifyPillState(state, upiId !== '', theme);
  const { verifyText, helperText, tone } = looks[state];
  // After a failure the button reads "Try again" where the same id may be sent once more, and
  // "Failed" where it must be changed first.
  const labelKey = state === 'failed' && canTryAgain ? texts.TryUpiIdAgain : verifyText;
  // `undefined` adds no border colour, so the input keeps its own look until a check has ended.
  const border = { verified: theme.success, failed: theme.danger, typed: undefined, verifying: undefined }[
    state
  ];
  return (
    <View style={theme.style('gap-2')}>
      <InputField
        type="secondary"
        Input={SheetTextInput}
        testID={props.inputId}
        accessibleLabel={t(texts.UpiIdInput)}
        placeholder={`${getStringItem('MOBILE_NUMBER') ?? ''}@upi`}
        value={upiId}
        onChangeText={onChangeUpiId}
        onSubmitEditing={onVerifyPress}
        autoFocus
        selectTextOnFocus
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        containerStyle={[theme.style('pe-1.5'), border ? { borderColor: border } : undefined]}
        suffix={
          <Pressable
            testID={props.verifyId}
            eventName={props.verifyId}
            accessibilityRole="button"
            aria-busy={state === 'verifying'}
            disabled={pillState.disabled || (state === 'failed' && !canTryAgain)}
            hitSlop={6}
            onPress={onVerifyPress}
            style={[
              theme.style('flex-row items-center gap-1.5 h-10 px-3.5 rounded-xl border'),
              { backgroundColor: pillState.bgColor, borderColor: pillState.borderColor },
            ]}
          >
            {state === 'verifying' && (
              <ActivityIndicator size="small" color={pillState.loaderColor} aria-hidden />
            )}
            {state === 'verified' && (
              <LineIcon name="check" size={16} strokeWidth={2.5} color={pillState.textColor} />
            )}
            {state === 'failed' && (
              <LineIcon name="close" size={14} strokeWidth={2.5} color={pillState.textColor} />
            )}
            <Text textKey={labelKey} type="body-1" style={{ color: pillState.textColor }} />
          </Pressable>
        }
      />
      <Text textKey={helperText} type="body-4" tone={tone} aria-live="polite" />
    </View>
  );
}
