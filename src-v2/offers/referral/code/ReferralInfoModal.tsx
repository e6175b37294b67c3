/*
 * Draws the sheet that explains the referral programme and moves the rider between it, the code
 * sheet and the terms page. The sheets are reached through shared refs, so each handler dismisses
 * and presents them itself, and optional chaining turns a call on an unmounted sheet into nothing.
 */
import { navigate } from '@/app/routes/navigate';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName, selectReferralPayoutConfigV2 } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { referralTexts as texts } from '../referral-texts';

/** Explains the referral programme, from the sheet that asks for a code. The terms lead back here. */
export function ReferralInfoModalFlow() {
  const { referralInfoModalRef, referralModalRef } = useRefsContext();
  const { termsLink } = useAppSelector(selectReferralPayoutConfigV2);

  // Both sheets are dismissed before navigating, since the code sheet may still be presented
  // beneath this one and would otherwise stay over the web page. Coming back presents only this
  // sheet again; the code sheet returns through `handleGotIt`.
  const handleTermsPress = () => {
    referralModalRef.current?.dismiss();
    referralInfoModalRef.current?.dismiss();
    navigate('webView', { url: termsLink, goBack: () => referralInfoModalRef.current?.present() });
  };
  // Presenting the code sheet explicitly matters after a visit to the terms, which dismissed it.
  const handleGotIt = () => {
    referralInfoModalRef.current?.dismiss();
    referralModalRef.current?.present();
  };
  return (
    <ReferralInfoModal handleTermsPress={termsLink ? handleTermsPress : undefined} onGotIt={handleGotIt} />
  );
}

interface ReferralInfoModalProps {
  /** Missing where the edition has no terms to read. */
  handleTermsPress?(): void;
  onGotIt(): void;
}

/**
 * Draws the link to the terms only when it is given a handler for it.
 */
function ReferralInfoModal({ handleTermsPress, onGotIt }: ReferralInfoModalProps) {
  const appName = useAppSelector(selectAppReadableName);
  return (
    <SheetFrame testID="referral-info-modal" titleKey={texts.WhatisReferralProgram}>
      <Text textKey={texts.NewlineReferralProgramContext} args={[appName]} type="body-2" tone="muted" />
      {handleTermsPress && (
        <Button
          testID="referral_info_terms_and_conditions"
          type="link"
          accessibilityRole="link"
          textKey={texts.NewlineReferTAndC}
          onPress={handleTermsPress}
        />
      )}
      <Button testID="referral-info-got-it-button" textKey="GotIt" onPress={onGotIt} />
    </SheetFrame>
  );
}
