/*
 * Holds the views for entering the address, waiting for the mail and showing a verified profile,
 * together with the resend button. Each takes the whole flow object as props and picks what it
 * needs, so typing and presses end up in the handlers of useBusinessProfile. The one thing worked
 * out here is the countdown of the resend button, which is derived from the start time of the
 * wait.
 */
import { View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { serverNow } from '@/app/time/each-second';
import { useEachSecond } from '@/app/time/use-each-second';
import { OTPComponentNew } from '@/auth/code/OTPComponentNew';
import { FieldLabel } from '@/auth/profile-form/FieldLabel';
import { selectAppReadableName } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { IconTile } from '@/design/icons/IconTile';
import type { LineIconName } from '@/design/icons/line-icons';
import { FieldError } from '@/design/inputs/FieldError';
import { InputField } from '@/design/inputs/InputField';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { BusinessBenefits } from './BusinessBenefits';
import { businessTexts as texts } from './business-texts';
import type { BusinessProfile } from './use-business-profile';

/**
 * Counted from the start time of the current wait, so each mail that is sent starts the pause
 * anew.
 */
const RESEND_AFTER_SECONDS = 30;

interface LeadProps {
  icon: LineIconName;
  titleKey: AnyTextKey;
  descriptionKey: AnyTextKey;
  /**
   * Fills the placeholder of the description: the app's name when asking for an address, the
   * rider's address when waiting for the mail.
   */
  subject: string;
}

const Lead = ({ icon, titleKey, descriptionKey, subject }: LeadProps) => (
  <View style={tailwind.style('gap-2')}>
    <IconTile name={icon} look="accent" size={64} />
    <Text textKey={titleKey} type="title-2" accessibilityRole="header" style={tailwind.style('mt-2')} />
    <Text textKey={descriptionKey} args={[subject]} type="body-2" tone="muted" />
  </View>
);

/**
 * The submit key of the keyboard calls the same handler as the footer button, so both go through
 * the same checks. The error object is built in place, hence the condition around FieldError;
 * typing clears the flag in the flow.
 */
export function EmailEntry({ email, showEmailError, onEmailChange, onVerifyEmail }: BusinessProfile) {
  const t = useTranslate();
  const appName = useAppSelector(selectAppReadableName);
  return (
    <View style={tailwind.style('gap-6 px-1')}>
      <Lead
        icon="briefcase"
        titleKey={texts.BusinessIntroTitle}
        descriptionKey={texts.BusinessIntro}
        subject={appName}
      />
      <View>
        <FieldLabel textKey={texts.CompanyEmail} />
        <InputField
          type="secondary"
          testID="business-email"
          placeholder={t(texts.CompanyEmailPlaceholder)}
          accessibleLabel={t(texts.CompanyEmail)}
          value={email}
          onChangeText={onEmailChange}
          onSubmitEditing={onVerifyEmail}
          hasError={showEmailError}
          keyboardType="email-address"
          autoCapitalize="none"
        />
        {showEmailError && (
          <FieldError
            error={{ textKey: texts.PleaseEnterValidCompanyEmailID }}
            style={tailwind.style('mt-3')}
          />
        )}
      </View>
      <BusinessBenefits />
    </View>
  );
}

/**
 * There is no submit button, because onOtpChange sends the code once it is complete. The cells are
 * locked during any task of the flow, a resend included, so a code can't be changed while it is
 * being checked. The error marks the cells and is also spelled out below them.
 */
export const Waiting = ({ businessEmail, otp, otpError, isLoading, onOtpChange }: BusinessProfile) => (
  <View testID="business-waiting" style={tailwind.style('gap-8 px-1')}>
    <Lead
      icon="mail"
      titleKey={texts.CheckYourInbox}
      descriptionKey={texts.CheckYourInboxDescription}
      subject={businessEmail}
    />
    <View>
      <FieldLabel textKey={texts.OrEnterCodeFromEmail} />
      <OTPComponentNew
        value={otp}
        onChange={onOtpChange}
        error={!!otpError}
        isLocked={isLoading}
        cellStyle={tailwind.style('w-14 h-14')}
      />
      <FieldError error={otpError} style={tailwind.style('mt-3')} />
    </View>
  </View>
);

/**
 * Without a start time the default of 0 makes the elapsed time huge, so the button has no
 * countdown.
 */
export function ResendButton({ startTime = 0, isLoading, onResendEmail }: BusinessProfile) {
  // Derived from the clock, not counted down, so reopening the screen doesn't restart the pause.
  // With 12.4 seconds gone, 30 - 12 leaves 18. The inner maximum treats a start that lies ahead of
  // the clock as zero elapsed, so the rider sees 30 at most; the outer one stops the countdown at
  // 0.
  const secondsLeft = useEachSecond(() =>
    Math.max(0, RESEND_AFTER_SECONDS - Math.floor(Math.max(0, serverNow() - startTime) / 1000)),
  );
  return (
    <Button
      type="secondary"
      textKey={secondsLeft > 0 ? texts.SendEmailAgainIn : texts.SendEmailAgain}
      args={[secondsLeft]}
      testID="business-resend"
      disabled={secondsLeft > 0 || isLoading}
      onPress={onResendEmail}
    />
  );
}

/**
 * Calls the address verified without checking the flag itself: the reducer enters this stage just
 * for a verified profile. The address is data, not a text key, so it bypasses translation.
 */
export function Overview({ businessEmail }: BusinessProfile) {
  const theme = useTheme();
  return (
    <View testID="business-overview" style={theme.style('gap-6 px-1')}>
      <View style={theme.style('flex-row items-center gap-3 p-4 rounded-3xl bg-page')}>
        <IconTile name="briefcase" look="accent" size={48} />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={businessEmail} type="subhead-1" />
          <Text textKey={texts.BusinessEmailVerified} type="body-1" tone="success" />
        </View>
      </View>
      <BusinessBenefits />
    </View>
  );
}
