import { useState } from 'react';
import { Modal, View } from 'react-native';
import { logEvent } from '@/app/analytics/log-event';
import { useAppDispatch } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { RNPressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useLogOutMutation } from './auth-endpoints';
import type { CodeError } from './code/use-code-verification';
import { loggingOutUser } from './session/log-out';
import { FieldError } from './sign-in/FieldError';
import { explainSignInError } from './sign-in/sign-in-errors';

interface LogoutModalProps {
  isOpen: boolean;
  onClose: () => void;
}

/** Asks before it logs out. The rider stays signed in when the backend can't be told. */
export function LogoutModal({ isOpen, onClose }: LogoutModalProps) {
  const dispatch = useAppDispatch();
  const { bottom } = useSafeAreaInsets();
  const [logOut, { isLoading }] = useLogOutMutation();
  const [error, setError] = useState<CodeError>();

  const confirm = async () => {
    setError(undefined);
    try {
      await logOut().unwrap();
    } catch (failure) {
      console.warn('Logout error:', failure);
      setError(explainSignInError(failure));
      return;
    }
    logEvent('VR_USER_LOGOUT');
    onClose();
    loggingOutUser(dispatch);
  };

  return (
    <Modal visible={isOpen} transparent animationType="slide" onRequestClose={onClose}>
      <RNPressable
        accessibilityLabel="Close"
        onPress={onClose}
        style={[tailwind.style('absolute inset-0'), { backgroundColor: '#14171F66' }]}
      />
      <View style={[tailwind.style('mt-auto bg-white rounded-t-3xl px-6 pt-6'), { paddingBottom: bottom }]}>
        <Text textKey="Logout" type="title-2" accessibilityRole="header" />
        <Text
          textKey="AreYouSureLogOutQuestion"
          type="subhead-2"
          style={tailwind.style('mt-2 text-neutral700')}
        />
        <FieldError error={error} />
        <View style={tailwind.style('gap-3 mt-6')}>
          <Button
            textKey="Logout"
            testID="logout_confirm_button"
            eventName="logout_confirm_button"
            accessibilityLabel="Confirm logout"
            isLoading={isLoading}
            onPress={confirm}
          />
          <Button
            type="secondary"
            textKey="Cancel"
            testID="logout_cancel_button"
            eventName="logout_cancel_button"
            accessibilityLabel="Cancel logout"
            onPress={onClose}
          />
        </View>
      </View>
    </Modal>
  );
}
