import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { deadline } from '@/app/async/deadline';
import { useOneAtATime } from '@/app/async/use-one-at-a-time';
import { isUnauthorized } from '@/app/http/api-error';
import { hasPendingRequests, syncPendingRequests } from '@/app/http/connection/pending-requests';
import { logger } from '@/app/log/logger';
import { selectUserProfile } from '@/app/rider/user-selectors';
import { useAppSelector } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { FieldError } from '@/design/inputs/FieldError';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { PopUpModal } from '@/design/sheet/PopUpModal';
import { useRefsContext } from '@/design/sheet/shared-refs/refs-context';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { defineTexts } from '@/i18n/define-texts';
import { getTranslationString, useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import { useLogOutMutation } from './auth-endpoints';
import { authLabels } from './auth-labels';
import type { CodeError } from './code/use-code-verification';
import { leaveBy } from './session/leave-by';
import { signOutForGood } from './session/sign-out-for-good';
import { UnderWay } from './session/UnderWay';
import { takeLastSteps } from './session/under-way';
import { explainSignInError } from './sign-in/sign-in-errors';

/**
 * Whoever has a new number would otherwise find out too late that their tickets
 * and passes stay with the old one.
 */
const texts = defineTexts({
  CodeGoesTo: 'We’ll send it to {0}.',
});

/** Part of the sheet's content, so that it is announced each time the sheet opens. */
function Announcement() {
  useEffect(() => screenReader.announce(getTranslationString(authLabels.LogoutPopup)), []);
  return null;
}

const LAST_CALLS_WITHIN_MS = 3000;

/**
 * Sends what still waits for a connection, such as a rating. That is possible only while the rider is signed
 * in.
 */
async function sendWhatWaits() {
  const waiting = hasPendingRequests() && deadline(LAST_CALLS_WITHIN_MS, syncPendingRequests);
  await Promise.allSettled([waiting, deadline(LAST_CALLS_WITHIN_MS, takeLastSteps)]);
}

/**
 * Asks before it logs out; `logoutModalRef` presents it. The rider stays signed in
 * when the backend can't be told.
 */
export function LogoutModal() {
  const t = useTranslate();
  const { logoutModalRef } = useRefsContext();
  const { bottom } = useSafeAreaInsets();
  const [logOut] = useLogOutMutation();
  const { isRunning, run } = useOneAtATime();
  const [error, setError] = useState<CodeError>();
  const number = useAppSelector(selectUserProfile)?.maskedMobileNumber;
  const close = () => logoutModalRef.current?.dismiss();

  const confirm = async () => {
    setError(undefined);
    try {
      await leaveBy(async () => {
        await sendWhatWaits();
        return logOut().unwrap();
      });
    } catch (failure) {
      logger.warn('Logout error:', failure);
      // Where the backend refuses the token, the session has ended already.
      if (!isUnauthorized(failure)) return setError(explainSignInError(failure));
    }
    close();
    signOutForGood();
  };

  return (
    <PopUpModal
      sheetRef={logoutModalRef}
      borderRadius={24}
      onDismissed={() => setError(undefined)}
      contentStyle={[tailwind.style('px-6 pt-6'), { paddingBottom: bottom }]}
    >
      <Announcement />
      <Text textKey="Logout" type="title-2" accessibilityRole="header" />
      <Text textKey="AreYouSureLogOutQuestion" type="subhead-2" tone="muted" style={tailwind.style('mt-2')} />
      {!!number && <Text textKey={texts.CodeGoesTo} args={[number]} type="subhead-2" tone="muted" />}
      <UnderWay />
      <FieldError error={error} style={tailwind.style('mt-3')} />
      <View style={tailwind.style('gap-3 mt-6')}>
        <Button
          type="danger"
          textKey="Logout"
          testID="logout_confirm_button"
          accessibilityLabel={t(authLabels.ConfirmLogout)}
          isLoading={isRunning}
          onPress={() => run(confirm)}
        />
        <Button
          type="secondary"
          textKey="Cancel"
          testID="logout_cancel_button"
          accessibilityLabel={t(authLabels.CancelLogout)}
          onPress={close}
        />
      </View>
    </PopUpModal>
  );
}
