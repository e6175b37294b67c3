/*
 * Lets the rider choose a reason in a sheet and sends it with the request that deletes the
 * account. The chosen reason unlocks the confirm button, which starts the deletion through a guard
 * against parallel runs. Success closes the sheet, signs out and reports it in a toast, in that
 * order. Failure keeps the sheet's choice and shows the cause under the warning, so the rider can
 * try again.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { isUnauthorized } from '@/app/http/api-error';
import { logger } from '@/app/log/logger';
import type { CodeError } from '@/auth/code/use-code-verification';
import { explainFailure } from '@/auth/save-failure';
import { leaveBy } from '@/auth/session/leave-by';
import { signOutForGood } from '@/auth/session/sign-out-for-good';
import { UnderWay } from '@/auth/session/UnderWay';
import { LineIcon } from '@/design/icons/LineIcon';
import { FieldError } from '@/design/inputs/FieldError';
import { ChoiceRow } from '@/design/selection/ChoiceRow';
import { type OpenSheet, QuestionSheet } from '@/design/sheet/QuestionSheet';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { showToast } from '@/design/toast/show-toast';
import { useDeletedPersonPostMutation } from './delete-account';
import { leavingTexts } from './leaving-texts';

/** Each reason as the backend gets it, which is the same in every language, with its text for the rider. */
const reasons = [
  ['NO_LONGER_NEEDED', leavingTexts.LeavingNoLongerNeeded],
  ['OTHER_ACCOUNT', leavingTexts.LeavingOtherAccount],
  ['BAD_EXPERIENCE', leavingTexts.LeavingBadExperience],
  ['PRIVACY', leavingTexts.LeavingPrivacy],
  ['OTHER', 'Other'],
] as const;

/**
 * Asks why the rider leaves, and deletes the account. Until the backend has taken that, they stay signed in.
 */
export function DeleteAccountReason({ isOpen, onClose }: OpenSheet) {
  const theme = useTheme();
  // Holds the backend's id, such as 'PRIVACY', and not the translated text. Undefined means
  // nothing is chosen yet, which keeps the confirm button disabled.
  const [reason, setReason] = useState<string>();
  const [failure, setFailure] = useState<CodeError>();
  const [deletePerson] = useDeletedPersonPostMutation();
  // While the deletion runs, the confirm button shows it as loading and Cancel is disabled.
  const { isRunning, run } = useOneAtATime();

  async function confirm(chosenReason: string) {
    // Clears the error of an earlier try, so it doesn't stand there while the new one runs.
    setFailure(undefined);
    try {
      // unwrap() turns a failed mutation into a thrown error. Without it the promise would resolve
      // with an error object, and the lines below would sign the rider out of an account that
      // still exists.
      await leaveBy(() => deletePerson({ body: { reason: chosenReason } }).unwrap());
      onClose();
      signOutForGood();
      showToast(leavingTexts.AccountDeleted, { tone: 'success' });
    } catch (error) {
      logger.warn('The account was not deleted:', error);
      // Set for an ended session too, although the toast is what the rider gets to see then.
      setFailure(explainFailure(error));
      // The session had ended before, and the sheet is gone with it: nobody is to
      // believe that the account is, too.
      if (isUnauthorized(error)) showToast('SessionEndedSignInAgain', { tone: 'warning' });
    }
  }

  return (
    <QuestionSheet
      isOpen={isOpen}
      onClose={onClose}
      titleKey={leavingTexts.WhyAreYouLeaving}
      actions={[
        {
          textKey: leavingTexts.DeleteAccount,
          testID: 'confirm-delete-account',
          type: 'danger',
          disabled: !reason,
          isLoading: isRunning,
          // The check on reason also narrows its type, so confirm() receives a string.
          onPress: () => reason && run(() => confirm(reason)),
        },
        { textKey: 'Cancel', testID: 'keep-account', disabled: isRunning, onPress: onClose },
      ]}
    >
      <View accessibilityRole="radiogroup" style={theme.style('gap-2')}>
        {reasons.map(([id, textKey]) => (
          <ChoiceRow
            key={id}
            testID={`leaving-${id}`}
            eventName="choose-leaving-reason"
            textKey={textKey}
            isChosen={id === reason}
            onPress={() => setReason(id)}
          />
        ))}
      </View>
      <View style={theme.style('flex-row gap-3 p-3 rounded-2xl bg-warningSoft')}>
        <LineIcon name="alert" size={20} color={theme.warning} />
        <View style={theme.style('flex-1')}>
          <Text textKey={leavingTexts.DeleteAccountWarning} type="body" />
          <UnderWay />
        </View>
      </View>
      <FieldError error={failure} />
    </QuestionSheet>
  );
}
