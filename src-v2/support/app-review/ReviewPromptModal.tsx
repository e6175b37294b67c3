/*
 * Asks riders whether they like the app and leads them on by their answer. The session's flag
 * opens and closes the sheet, while local state chooses between the question and the apology. A
 * yes goes on to the store's review where there is one, and a no stays in the sheet and offers
 * help.
 */
import { useState } from 'react';
import { selectShowReviewModal } from '@/app/session/session-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppReadableName } from '@/config/selectors';
import { QuestionSheet } from '@/design/sheet/QuestionSheet';
import { showToast } from '@/design/toast/show-toast';
import { defineTexts } from '@/i18n/define-texts';
import { storeReview } from '@/platform/store-review/store-review';
import { openHelpHome } from '../open-help';
import {
  closeModal,
  markReviewAsDone,
  recordNegativeExperience,
  triggerAppReviewNativePopup,
} from './app-review';

/**
 * `{0}` is filled from the `args` of the sheet, here with the app's readable name.
 */
const texts = defineTexts({
  EnjoyingTheApp: 'Enjoying {0}?',
  EnjoyingTheAppDescription: 'A review in the store helps other riders find us.',
  ReviewYes: 'Yes, I like it',
  ReviewNo: 'Not really',
  ReviewSorry: 'Sorry to hear that',
  ReviewSorryDescription: 'Thank you for telling us. We want to do better.',
  ReviewGetHelp: 'Tell us what went wrong',
});

function review() {
  // Written before the store is asked, and whatever comes of that: `triggerIfEligible` stops at
  // this date, so a yes ends the questions for good.
  markReviewAsDone();
  closeModal();
  // Without a store review a toast gives thanks instead. The same check leaves out the
  // description, which speaks of the store.
  if (storeReview) void triggerAppReviewNativePopup();
  else showToast('ThankYou', { tone: 'success' });
}

/**
 * The app's own question, which comes before the store's: a rider who isn't
 * happy is offered help in its place.
 */
export function ReviewPromptModal() {
  const shouldShowReviewModal = useAppSelector(selectShowReviewModal);
  const appName = useAppSelector(selectAppReadableName);
  const [isUnhappy, setIsUnhappy] = useState(false);
  // Each question begins anew. The one before keeps its words until it is out of sight.
  const [wasShown, setWasShown] = useState(shouldShowReviewModal);
  // State is set while rendering, so React renders again before anything is drawn. When the flag
  // turns true, `wasShown` follows and `isUnhappy` is cleared; on the next pass both flags are
  // equal and this is skipped. When it turns false, `isUnhappy` stays, so the closing sheet
  // doesn't change its text.
  if (wasShown !== shouldShowReviewModal) {
    setWasShown(shouldShowReviewModal);
    if (shouldShowReviewModal) setIsUnhappy(false);
  }

  const decline = () => {
    // Starts the pause after a bad experience, 3 days unless configured otherwise. The sheet stays
    // open and turns to the apology.
    recordNegativeExperience();
    setIsUnhappy(true);
  };
  const askForHelp = () => {
    closeModal();
    openHelpHome();
  };

  return isUnhappy ? (
    <QuestionSheet
      isOpen={shouldShowReviewModal}
      onClose={closeModal}
      icon={{ name: 'message' }}
      titleKey={texts.ReviewSorry}
      descriptionKey={texts.ReviewSorryDescription}
      actions={[
        { textKey: texts.ReviewGetHelp, testID: 'review-help', onPress: askForHelp },
        { textKey: 'Close', testID: 'review-close', onPress: closeModal },
      ]}
    />
  ) : (
    <QuestionSheet
      isOpen={shouldShowReviewModal}
      onClose={closeModal}
      icon={{ name: 'star' }}
      titleKey={texts.EnjoyingTheApp}
      descriptionKey={storeReview ? texts.EnjoyingTheAppDescription : undefined}
      args={[appName]}
      actions={[
        { textKey: texts.ReviewYes, testID: 'review-yes', onPress: review },
        { textKey: texts.ReviewNo, testID: 'review-no', onPress: decline },
      ]}
    />
  );
}
