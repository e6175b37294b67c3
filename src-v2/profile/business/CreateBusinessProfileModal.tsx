/*
 * Asks the rider whether to set up a business profile and shows the benefits as the body of the
 * sheet. Agreeing opens the business profile screen, and the other answer just closes the sheet.
 */
import { navigate } from '@/app/routes/navigate';
import { type OpenSheet, QuestionSheet } from '@/design/sheet/QuestionSheet';
import { BusinessBenefits } from './BusinessBenefits';
import { businessTexts } from './business-texts';

/** For a rider who wants business rides and has no business profile yet. */
export function CreateBusinessProfileModal({ isOpen, onClose }: OpenSheet) {
  // Opening the other screen does not reset isOpen, which the parent owns, so the sheet is closed
  // explicitly first.
  const create = () => {
    onClose();
    navigate('businessProfileScreen');
  };
  return (
    <QuestionSheet
      isOpen={isOpen}
      onClose={onClose}
      icon={{ name: 'briefcase' }}
      titleKey={businessTexts.BusinessIntroTitle}
      actions={[
        { textKey: businessTexts.CreateBusinessProfile, testID: 'create-business-profile', onPress: create },
        { textKey: 'NotNow', testID: 'create-business-profile-later', onPress: onClose },
      ]}
    >
      <BusinessBenefits />
    </QuestionSheet>
  );
}
