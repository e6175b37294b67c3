/*
 * Asks for an invite code in a sheet and hands it to `useApplyReferral`, which checks and sends
 * it. The flow component owns the typed code and passes it to the hook on each render; the hook
 * gives back the error, the loading state and the function that both the button and the keyboard's
 * submit key call. The inner component keeps no state of its own.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectReferralPayoutConfigV2 } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { IconButton } from '@/design/button/IconButton';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { SheetTextInput } from '@/design/inputs/SheetTextInput';
import { Image } from '@/design/pictures/Image';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { referralTexts as texts } from '../referral-texts';
import { useApplyReferral } from './use-apply-referral';

/**
 * Caps what the field accepts. The lower bound of 6 is checked in `useApplyReferral`, so a typed
 * code of 6 to 9 characters can be sent.
 */
const LONGEST_CODE = 9;

interface ReferralModalFlowProps {
  /** Called when the code has been applied. Without it, the rider is taken back one screen. */
  setReferralApplied?(isApplied: boolean): void;
  /** The code of the link that brought the rider here. */
  utmReferralCode?: string;
}

/**
 * Asks for the code of whoever invited the rider: the content of the sheet that `referralModalRef` presents.
 */
export function ReferralModalFlow({ setReferralApplied, utmReferralCode = '' }: ReferralModalFlowProps) {
  // The explanation is presented without dismissing this sheet, so its own handlers take care of
  // both.
  const { referralInfoModalRef } = useRefsContext();
  // The link's code is only the starting value: a later change of the prop does not replace what
  // is in the field.
  const [code, setReferralCode] = useState(utmReferralCode);
  // `apply` closes over the code of the current render, so it sends what the field showed at the
  // press. Leaving out `setReferralApplied` changes how success ends, as the hook then goes back
  // one screen.
  const { apply, error, isApplying } = useApplyReferral(code, setReferralApplied);
  // A profile that is not there yet counts as no programme, which hides the info button until one
  // with `isPayoutEnabled` arrives.
  const hasProgramme = useAppSelector(state => !!selectUserProfile(state)?.isPayoutEnabled);
  return (
    <ReferralModalUI
      code={code}
      setReferralCode={setReferralCode}
      error={error}
      isApplying={isApplying}
      onApply={apply}
      onInfo={hasProgramme ? () => referralInfoModalRef.current?.present() : undefined}
    />
  );
}

interface ReferralModalUIProps {
  code: string;
  setReferralCode(code: string): void;
  /**
   * A text key, not a finished text. It also marks the field as wrong, so both signs come and go
   * together.
   */
  error?: AnyTextKey;
  isApplying: boolean;
  onApply(): void;
  /** Explains the programme, where there is one. */
  onInfo?(): void;
}

function ReferralModalUI(props: ReferralModalUIProps) {
  const { code, setReferralCode, error, isApplying, onApply, onInfo } = props;
  // Accessibility labels take finished strings, unlike the `textKey` props, so they are translated
  // here.
  const t = useTranslate();
  const theme = useTheme();
  // The picture comes from the same payout config that supplies the terms link in the info sheet.
  const { modalImage } = useAppSelector(selectReferralPayoutConfigV2);
  return (
    <SheetFrame testID="referral-modal" titleKey={texts.haveReferral}>
      <Image
        image={modalImage}
        resizeMode="contain"
        accessibilityLabel={t(texts.ApplyReferralImage)}
        style={theme.style('w-full h-32')}
      />
      <View>
        <View style={theme.style('flex-row items-center min-h-11')}>
          <Text textKey={texts.EnterReferralCode} type="body-2" tone="muted" style={theme.style('flex-1')} />
          {onInfo && (
            <IconButton
              icon="info"
              labelKey={texts.WhatisReferralProgram}
              id="referral_info_modal_button"
              onPress={onInfo}
            />
          )}
        </View>
        <InputField
          type="secondary"
          Input={SheetTextInput}
          testID="referral-code-input"
          accessibleLabel={t(texts.ReferralCodeInput)}
          value={code}
          onChangeText={setReferralCode}
          onSubmitEditing={onApply}
          maxLength={LONGEST_CODE}
          hasError={!!error}
          autoFocus
          selectTextOnFocus
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          style={{ textAlign: 'center', letterSpacing: 2 }}
        />
        <FieldError error={error && { textKey: error }} style={theme.style('mt-3')} />
      </View>
      <Button
        testID="referral_modal_apply_referral"
        textKey={texts.Apply}
        isLoading={isApplying}
        onPress={onApply}
      />
    </SheetFrame>
  );
}
