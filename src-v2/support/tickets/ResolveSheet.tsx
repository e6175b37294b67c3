/*
 * Leads a rider from "is it solved?" to a thumbs up or down, and hands the outcome to the caller's
 * `onResolve`. The inner content only switches between the two steps, while the sheet around it
 * makes the call, reports a failure and closes. They share one fact, that the rider has said yes,
 * because leaving the rating after that still closes the issue. Submitting waits for the call and
 * then closes the sheet; leaving closes the sheet first and calls afterwards.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { logger } from '@/app/log/logger';
import { Button } from '@/design/button/Button';
import { ThumbsDown, ThumbsUp } from '@/design/icons/thumbs';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { EditionLogo } from '@/design/pictures/EditionLogo';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { tellFailure } from '@/design/toast/tell-failure';
import { useTranslate } from '@/i18n/translate';
import type { CustomerRating } from '../issues/issue-calls';
import { supportTexts as texts } from '../support-texts';

/**
 * Decides nothing itself. Its `onResolve` is the `confirm` of the content, which usually goes on
 * to the rating instead of closing the issue at once.
 */
function MarkResolveConfirmation({ onResolve, onCancel }: { onResolve(): void; onCancel(): void }) {
  const theme = useTheme();
  return (
    <>
      <Text textKey={texts.MarkIssueAsResolved} type="title-3" numberOfLines={2} accessibilityRole="header" />
      <Text
        textKey={texts.MarkIssueAsResolvedSubtitle}
        type="body-2"
        tone="muted"
        numberOfLines={3}
        style={theme.style('mt-2 mb-5')}
      />
      <Button testID="mark-resolve-btn" textKey={texts.MarkAsResolved} onPress={onResolve} />
      <Button testID="mark-resolve-cancel-btn" type="clear" textKey={texts.ContinueChat} onPress={onCancel} />
    </>
  );
}

/**
 * `as const` keeps the ratings as literals, so that they fit `CustomerRating`. Each id serves as
 * key, test id and event name, so it has to be unique.
 */
const ratings = [
  { id: 'csat-good-button', rating: 'THUMBS_UP', textKey: texts.RatingGood, Icon: ThumbsUp },
  { id: 'csat-bad-button', rating: 'THUMBS_DOWN', textKey: texts.RatingBad, Icon: ThumbsDown },
] as const;

interface CsatFeedbackProps {
  onSubmit(rating: CustomerRating): void;
  onSkip(): void;
}

/**
 * A press on a thumb only marks it, so the rider can still change their mind. Nothing is sent
 * before the submit button is pressed.
 */
function CsatFeedback({ onSubmit, onSkip }: CsatFeedbackProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Undefined until a thumb is pressed, which keeps the submit button disabled. As it holds one
  // value, at most one thumb is checked.
  const [chosen, setChosen] = useState<CustomerRating>();
  return (
    <View style={theme.style('items-center')}>
      <EditionLogo />
      <Text
        textKey={texts.HowWasYourExperience}
        type="title-3"
        accessibilityRole="header"
        style={theme.style('mt-4 text-center')}
      />
      <Text
        textKey={texts.HelpUsMakeSupportBetterWithYourFeedback}
        type="body-2"
        tone="muted"
        style={theme.style('mt-1 text-center')}
      />
      <View accessibilityRole="radiogroup" style={theme.style('flex-row gap-3 my-5 self-stretch')}>
        {ratings.map(({ id, rating, textKey, Icon }) => {
          const isChosen = rating === chosen;
          return (
            <Pressable
              key={id}
              testID={id}
              eventName={id}
              accessibilityRole="radio"
              accessibilityLabel={t(textKey)}
              aria-checked={isChosen}
              onPress={() => setChosen(rating)}
              style={[
                theme.style('flex-1 flex-row items-center justify-center gap-2 h-14 rounded-full'),
                { borderWidth: 2, borderColor: isChosen ? theme.text : theme.line },
              ]}
            >
              <View style={{ width: 22, height: 22 }}>
                <Icon stroke={theme.text} />
              </View>
              <Text textKey={textKey} type="callout" />
            </Pressable>
          );
        })}
      </View>
      <View style={theme.style('self-stretch')}>
        <Button
          testID="csat-submit-button"
          textKey={texts.SubmitFeedback}
          disabled={!chosen}
          onPress={() => chosen && onSubmit(chosen)}
        />
        <Button testID="csat-skip-button" type="clear" textKey={texts.SkipFeedback} onPress={onSkip} />
      </View>
    </View>
  );
}

interface ResolveSheetProps {
  /**
   * The caller owns this. The sheet never hides by itself, but asks for it through `onClose`.
   */
  isOpen: boolean;
  /**
   * "unsaid": the rider is first asked whether the issue is solved. "solved": they have said so, and only
   * rate. "rating": support has asked how it did, and nobody has said that the issue is solved.
   */
  begins?: 'unsaid' | 'solved' | 'rating';
  /** The CRM takes no rating. */
  takesRating?: boolean;
  /**
   * Has to lead to `isOpen` being false. When the rider leaves, it is called before the issue is
   * closed, so it doesn't mean that the call has succeeded.
   */
  onClose(): void;
  /** Closes the issue. The sheet stays while it fails. */
  onResolve(rating?: CustomerRating): Promise<unknown>;
}

interface ResolveContentProps extends Pick<ResolveSheetProps, 'begins' | 'takesRating'> {
  isRunning: boolean;
  /**
   * Closes the sheet and leaves the issue as it is.
   */
  onCancel(): void;
  /** The rider has said that the issue is solved, and is asked how support did. */
  onConfirm(): void;
  /**
   * Called without a rating when the rider skips it or when none is taken.
   */
  onResolve(rating?: CustomerRating): void;
}

function ResolveContent({
  isRunning,
  begins = 'unsaid',
  takesRating = true,
  onCancel,
  onConfirm,
  onResolve,
}: ResolveContentProps) {
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  // `begins` is read only when this content mounts: "unsaid" starts with the question, "solved"
  // and "rating" start with the thumbs. A later change of the prop doesn't change the step.
  const [isRating, setIsRating] = useState(begins !== 'unsaid');
  // Where no rating is taken, the yes closes the issue right away and `onConfirm` isn't called.
  // Otherwise the sheet has to learn of the yes now, since the rider may leave without touching
  // the thumbs.
  const confirm = () => {
    if (!takesRating) return onResolve();
    setIsRating(true);
    onConfirm();
  };
  return (
    <View
      testID="resolve-sheet"
      style={[theme.style('px-5 pt-6'), { paddingBottom: bottom, minHeight: 220 }]}
    >
      {isRunning && (
        <View style={theme.style('absolute inset-0 items-center justify-center')}>
          <ActivityIndicator size="large" />
        </View>
      )}
      {/* It stays mounted while the call runs, and so keeps the rating. */}
      <View style={isRunning && { opacity: 0, pointerEvents: 'none' }}>
        {isRating ? (
          <CsatFeedback
            onSubmit={onResolve}
            onSkip={() => (begins === 'rating' ? onCancel() : onResolve())}
          />
        ) : (
          <MarkResolveConfirmation onCancel={onCancel} onResolve={confirm} />
        )}
      </View>
    </View>
  );
}

/**
 * Asks whether an issue is solved and how support did, and closes it. Who has called it
 * solved may leave the rating out.
 */
export function ResolveSheet({ isOpen, begins, takesRating, onClose, onResolve }: ResolveSheetProps) {
  const { isRunning, run } = useOneAtATime();
  // A ref is enough, as nothing on the screen depends on it: it is set on the rider's yes and read
  // when they leave.
  const isSolved = useRef(false);
  // Each way of closing the sheet passes through here. Without the reset, a yes from one opening
  // could close the issue of the next one when the rider merely leaves.
  const close = () => {
    isSolved.current = false;
    onClose();
  };
  // Turns a failure into false, after logging it and telling the rider, so that callers need no
  // catch of their own.
  async function closeIssue(rating?: CustomerRating) {
    try {
      await onResolve(rating);
      return true;
    } catch (error) {
      logger.warn('[Support] The issue was not closed:', error);
      tellFailure(texts.FailedToCloseIssue);
      return false;
    }
  }
  // With "THUMBS_UP", `onResolve` gets that rating, and only its success reaches `close`. After a
  // failure the sheet is still there for another try.
  const resolve = (rating?: CustomerRating) => run(async () => (await closeIssue(rating)) && close());
  const leave = () => {
    // Has to be read before `close`, which resets the ref. After "unsaid" and a yes it is true;
    // after "unsaid" without a yes, or with "rating", it is false and only the sheet closes.
    const isUnrated = begins === 'solved' || isSolved.current;
    close();
    // The sheet has already been told to close, so a failure here shows up as a message alone.
    if (isUnrated) run(() => closeIssue());
  };
  return (
    <AnimatedModal visible={isOpen} onClose={leave} allowCloseOnBackdropPress>
      <ResolveContent
        isRunning={isRunning}
        begins={begins}
        takesRating={takesRating}
        onCancel={close}
        onConfirm={() => {
          isSolved.current = true;
        }}
        onResolve={resolve}
      />
    </AnimatedModal>
  );
}
