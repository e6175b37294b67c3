/*
 * Collects a rider's feedback on a journey and submits it. The reducer's draft holds the stars,
 * thumbs, comment and fold; the child components show parts of it and send actions back. At each
 * render the draft is turned into the form to be posted, which also decides whether the submit
 * button is enabled. Submit and skip go through the same run, whose isRunning shows the submit
 * button as loading and locks the thumbs.
 */
import { useReducer } from 'react';
import { View } from 'react-native';
import type { JourneyFeedBackForm } from '@/api/entities/transit/journey-feedback';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { Button } from '@/design/button/Button';
import { SheetFrame } from '@/design/sheet/SheetFrame';
import { Text } from '@/design/text/Text';
import { tellFailure } from '@/design/toast/tell-failure';
import { Accordion } from './Accordion';
import { CommentField } from './CommentField';
import { changeDraft, draftOf, formOfDraft, type JourneyItem } from './feedback-form';
import { feedbackTexts as texts } from './feedback-texts';
import { StarRating } from './StarRating';
import { forgetJourney, reportRatingSkipped, submitJourneyFeedback } from './submit-feedback';
import { useGoHomeOnce } from './use-go-home-once';

interface FeedbackSheetProps {
  journeyId: string;
  journeyItems: readonly JourneyItem[];
  startsFrom?: Partial<JourneyFeedBackForm>;
  /** At a journey's end it can be skipped, and leads home. Otherwise it is the content of a pop-up sheet. */
  goToHomeScreen?: boolean;
  /** The backend has taken the form. */
  onRatingSubmitted?(form: JourneyFeedBackForm): void;
}

/** Stars for a journey, thumbs for its legs and a comment. */
export function MultiTransitFeedbackBottomSheet({
  journeyId,
  journeyItems,
  startsFrom,
  goToHomeScreen = false,
  onRatingSubmitted,
}: FeedbackSheetProps) {
  // startsFrom is read only at the first render, through draftOf. A later change of the prop
  // doesn't replace what the rider has entered; a new key on the sheet would.
  const [draft, mpDispatch] = useReducer(changeDraft, startsFrom, draftOf);
  const { isRunning, run } = useOneAtATime();
  const goHome = useGoHomeOnce();
  // With no stars, no comment beyond spaces and no thumbs, the form is empty and the submit button
  // stays disabled.
  const form = formOfDraft(draft, journeyItems);

  const submit = async () => {
    // On a failure nothing here moves on, and the draft stays for another try;
    // submitJourneyFeedback has already told the rider.
    if (!(await submitJourneyFeedback(journeyId, form))) return;
    if (goToHomeScreen) goHome();
    onRatingSubmitted?.(form);
  };
  const skip = async () => {
    if (!(await reportRatingSkipped())) return tellFailure('UnabletoperformtheactionPleasetryagain');
    // A successful submit forgets the journey inside submitJourneyFeedback. A skip doesn't pass
    // through there, so it is done here, and only once the backend has heard.
    forgetJourney(journeyId);
    goHome();
  };

  return (
    <SheetFrame testID="journey-feedback-sheet">
      <View>
        <Text
          textKey={texts.HowWasYourJourney}
          type="subhead-700"
          accessibilityRole="header"
          style={{ textAlign: 'center' }}
        />
        <StarRating
          rating={draft.rating}
          onRatingChange={index => mpDispatch({ type: 'TOGGLE_RATING_STARS', index })}
        />
      </View>
      {journeyItems.length > 0 && (
        <Accordion
          accordionState={draft.accordionState}
          journeyItems={journeyItems}
          travelModeRate={draft.travelModeRate}
          editable={!isRunning}
          mpDispatch={mpDispatch}
        />
      )}
      <CommentField
        value={draft.comment}
        isInSheet={!goToHomeScreen}
        onChangeText={feedBackString => mpDispatch({ type: 'ADDITIONAL_FEEDBACK', feedBackString })}
      />
      <View>
        <Button
          textKey={texts.SubmitJourneyFeedback}
          testID="submit-journey-feedback"
          disabled={!form.rating && !form.additionalFeedBack && form.rateTravelMode.length === 0}
          isLoading={isRunning}
          onPress={() => run(submit)}
        />
        {goToHomeScreen && (
          <Button type="clear" textKey={texts.SkiptoHome} testID="skip-to-home" onPress={() => run(skip)} />
        )}
      </View>
    </SheetFrame>
  );
}
