/*
 * Asks for confirmation before the business profile is deleted. It sends no request and does not
 * close itself after a confirmation: the owner does both through the callbacks.
 */
import { type OpenSheet, QuestionSheet } from '@/design/sheet/QuestionSheet';
import { leavingTexts } from '../leaving/leaving-texts';
import { businessTexts } from './business-texts';

interface DeleteBusinessProfileModalProps extends OpenSheet {
  /**
   * While true, the delete button shows progress and Cancel is disabled.
   */
  isLoading: boolean;
  /**
   * Starts the deletion; useBusinessProfile hides the sheet when the request ends, whether it
   * worked or not.
   */
  onDeleteAccount: () => void;
}

export const DeleteBusinessProfileModal = ({
  isOpen,
  onClose,
  isLoading,
  onDeleteAccount,
}: DeleteBusinessProfileModalProps) => (
  <QuestionSheet
    isOpen={isOpen}
    onClose={onClose}
    icon={{ name: 'trash', look: 'danger' }}
    titleKey={businessTexts.DeleteBusinessAccount}
    descriptionKey={businessTexts.AreYouSureYouWantToDeleteYourBusinessAccount}
    actions={[
      {
        textKey: leavingTexts.DeleteAccount,
        testID: 'delete-account-button',
        type: 'danger',
        isLoading,
        onPress: onDeleteAccount,
      },
      { textKey: 'Cancel', testID: 'cancel-button', disabled: isLoading, onPress: onClose },
    ]}
  />
);
