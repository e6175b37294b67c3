/*
 * Draws the business profile screen for whichever stage the verification is in. useBusinessProfile
 * supplies one flow object with the stage, the data and the handlers; viewOf turns it into a body
 * and a footer, and the component puts both into the shared Screen. Presses go back into the flow,
 * whose next stage selects the next view, so no state is held here. The delete question sits
 * beside the body and opens through a flag of the flow.
 */
import type { ReactNode } from 'react';
import { navigate } from '@/app/routes/navigate';
import { Button, type ButtonProps } from '@/design/button/Button';
import { HeaderAction } from '@/design/header/HeaderAction';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { openHelpHome } from '@/support/open-help';
import { profileTexts } from '../profile-texts';
import { EmailEntry, Overview, ResendButton, Waiting } from './business-stages';
import { businessTexts as texts } from './business-texts';
import { DeleteBusinessProfileModal } from './DeleteBusinessProfileModal';
import { type BusinessProfile, useBusinessProfile } from './use-business-profile';

/**
 * A plain function, not a component, so it is called inline. The spread comes last, so a testID
 * inside props would win over the argument.
 */
const action = (testID: string, props: ButtonProps) => <Button testID={testID} {...props} />;

/**
 * Must stay free of hooks, since it is called as an ordinary function. The switch has no default:
 * under strict null checks a new stage without a case fails to compile, because the function could
 * then return undefined.
 */
function viewOf(flow: BusinessProfile): { body: ReactNode; footer: ReactNode } {
  const { isLoading } = flow;
  const args = [flow.businessEmail];
  // This and the next two are mere elements until a case places them, so a stage that leaves one
  // out mounts nothing for it.
  const book = action('business-book', {
    textKey: texts.BookBusinessRide,
    onPress: () => navigate('homeTab_homeScreen'),
  });
  // Editing keeps the start time of a running wait, so going back from the address field returns
  // to the waiting view.
  const change = action('business-change-email', {
    type: 'clear',
    textKey: texts.ChangeEmail,
    onPress: flow.onEditEmail,
  });
  const report = action('business-report', {
    type: 'clear',
    textKey: texts.BusinessReportIssue,
    onPress: openHelpHome,
  });
  switch (flow.stage) {
    case 'BUSINESS_PROFILE_OVERVIEW':
      return {
        body: <Overview {...flow} />,
        footer: (
          <>
            {book}
            {change}
          </>
        ),
      };
    case 'EMAIL_ENTRY':
      return {
        body: <EmailEntry {...flow} />,
        footer: action('business-verify', {
          textKey: texts.SendVerificationEmail,
          isLoading,
          onPress: flow.onVerifyEmail,
        }),
      };
    case 'EMAIL_VERIFICATION':
      return {
        body: <Waiting {...flow} />,
        footer: (
          <>
            <ResendButton {...flow} />
            {change}
          </>
        ),
      };
    case 'VERIFICATION_SUCCESS':
      return {
        body: (
          <StateView
            testID="business-verified"
            icon="check"
            titleKey={texts.BusinessVerifiedTitle}
            descriptionKey={texts.BusinessVerifiedDescription}
            args={args}
          />
        ),
        footer: book,
      };
    case 'VERIFICATION_FAILED':
      return {
        body: (
          <StateView
            testID="business-failed"
            icon="alert"
            isFailure
            titleKey={texts.BusinessFailedTitle}
            descriptionKey={texts.BusinessFailedDescription}
          />
        ),
        footer: (
          <>
            {action('business-start-again', { textKey: texts.BusinessStartAgain, onPress: flow.onStartOver })}
            {report}
          </>
        ),
      };
    // The mail can be sent again at once here, without the countdown of ResendButton. Success
    // starts a new wait with a new start time.
    case 'VERIFICATION_TIMEOUT':
      return {
        body: (
          <StateView
            testID="business-timeout"
            icon="clock"
            titleKey={texts.BusinessTimeoutTitle}
            descriptionKey={texts.BusinessTimeoutDescription}
            args={args}
          />
        ),
        footer: (
          <>
            {action('business-send-again', {
              textKey: texts.SendEmailAgain,
              isLoading,
              onPress: flow.onResendEmail,
            })}
            {report}
          </>
        ),
      };
  }
}

export function BusinessProfileUI() {
  const flow = useBusinessProfile();
  const { stage, isLoading, setIsDeleteModalVisible } = flow;
  const { body, footer } = viewOf(flow);
  // Deleting is offered for a verified profile in these two stages alone; in the others
  // headerAction is false.
  const canDelete = flow.isVerified && (stage === 'BUSINESS_PROFILE_OVERVIEW' || stage === 'EMAIL_ENTRY');
  return (
    <Screen
      titleKey={profileTexts.BusinessProfile}
      onBack={flow.onBack}
      footer={footer}
      headerAction={
        canDelete && (
          <HeaderAction
            icon="trash"
            textKey={texts.DeleteProfile}
            testID="business-delete"
            onPress={() => setIsDeleteModalVisible(true)}
          />
        )
      }
    >
      {body}
      <DeleteBusinessProfileModal
        isOpen={flow.isDeleteModalVisible}
        onClose={() => setIsDeleteModalVisible(false)}
        isLoading={isLoading}
        onDeleteAccount={flow.onConfirmDeleteProfile}
      />
    </Screen>
  );
}
