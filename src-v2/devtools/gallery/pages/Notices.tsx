/*
 * Offers a button for each kind of toast and snackbar, taken from two tables of ready-made
 * options. The two take different paths: a toast is dispatched into the session slice, while a
 * snackbar is shown through the object that `useSnackbar` returns. A new entry in either table is
 * enough to get a button with its own label and test id. A small child component also shows a
 * snackbar from a timer rather than straight from a press.
 */
import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { sessionActions } from '@/app/session/session-slice';
import type { ToastProps } from '@/app/session/toast-props';
import { useAppDispatch } from '@/app/store/hooks';
import { Button } from '@/design/button/Button';
import { ActivityIndicator } from '@/design/loading/ActivityIndicator';
import { type SnackbarOptions, useSnackbar } from '@/design/snackbar/snackbar-host';
import { genericErrorToastProps } from '@/design/spare/generic-error-toast-props';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { colors } from '@/design/tokens/colors';
import { Specimens } from '../Specimens';

/**
 * Each name is the button's text and the end of its `testID`, as in `toast-plain`, so renaming an
 * entry changes both. 'busy, stays' sets no `autoDismissAfter`; the 'hide' button is there to put
 * such a toast away.
 */
const toasts: Record<string, ToastProps> = {
  plain: { visible: true, message: 'Copied', autoDismissAfter: 2000 },
  success: {
    visible: true,
    message: 'Your stop has been changed',
    tone: 'success',
    autoDismissAfter: 3000,
  },
  failure: genericErrorToastProps('Your payment didn’t go through. You have not been charged.'),
  'busy, stays': {
    visible: true,
    message: 'Looking for drivers nearby',
    logo: <ActivityIndicator color={colors.white} />,
    buttons: [{ title: 'Retry', color: colors.yellow550, onPress: () => undefined }],
  },
  spanned: { visible: true, message: 'You are offline', useSpannedToast: true, autoDismissAfter: 3000 },
  custom: {
    visible: true,
    autoDismissAfter: 4000,
    customToast: (
      <View style={tailwind.style('bg-white rounded-2xl p-4 border border-neutral400')}>
        <Text textWithoutTranslation="Audio shared" type="subhead-1" />
        <Text textWithoutTranslation="The safety team is listening to it." type="body-subtext" />
      </View>
    ),
  },
};

/**
 * The first entry asks to persist and carries an action. The second gives just a message and a
 * colour, and leaves the rest to the host's defaults.
 */
const snackbars: Record<string, SnackbarOptions> = {
  offline: {
    message: 'You are offline',
    persist: true,
    action: { label: 'Retry', onPress: () => undefined },
  },
  'back online': { message: 'Back online', backgroundColor: colors.green100 },
};

/** Shows a snackbar a moment after it has been mounted. */
function SnackbarTester() {
  const snackbar = useSnackbar();
  useEffect(() => {
    const timer = setTimeout(
      () =>
        snackbar.show({
          message: 'Snackbar test component mounted!',
          action: { label: 'TEST', onPress: () => undefined },
          backgroundColor: colors.green100,
          actionTextColor: '#FFFFFF',
        }),
      1000,
    );
    // Switching the tester off within the 1000 ms cancels the snackbar. Should `snackbar` change
    // identity in that time, the old timer is cleared here too and the wait starts over, so two
    // timers never run at once.
    return () => clearTimeout(timer);
  }, [snackbar]);
  // Nothing to draw: the component is mounted for its effect alone.
  return null;
}

export function Notices() {
  // The first press mounts the tester and starts its wait, the second unmounts it, and the third
  // mounts a new one that waits again. Showing the snackbar once more therefore takes two presses.
  const [isTesting, setIsTesting] = useState(false);
  const dispatch = useAppDispatch();
  const snackbar = useSnackbar();
  return (
    <>
      <Specimens title="Toast" inRows>
        {Object.entries(toasts).map(([name, toast]) => (
          <Button
            key={name}
            type="secondary"
            size="md"
            text={name}
            testID={`toast-${name}`}
            onPress={() => dispatch(sessionActions.setToastProps(toast))}
          />
        ))}
        <Button
          type="link"
          size="md"
          text="hide"
          onPress={() => dispatch(sessionActions.setToastVisible(false))}
        />
      </Specimens>
      <Specimens title="Snackbar" inRows>
        {Object.entries(snackbars).map(([name, options]) => (
          <Button
            key={name}
            type="secondary"
            size="md"
            text={name}
            testID={`snackbar-${name}`}
            onPress={() => snackbar.show(options)}
          />
        ))}
        <Button type="link" size="md" text="after a second" onPress={() => setIsTesting(!isTesting)} />
        {isTesting && <SnackbarTester />}
      </Specimens>
    </>
  );
}
