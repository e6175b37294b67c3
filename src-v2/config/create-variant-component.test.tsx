/*
 * Checks that a slot made by `createVariantComponent` draws the design its `select` names, and
 * what it draws and logs when no usable choice exists. `show` renders a slot inside a provider for
 * the app's real store, so the edition set by `setAppName` reaches it through the selector. Store
 * and log are shared by the tests: the edition set last carries over, and `lastLine` sees only the
 * newest entry.
 */
import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { appMonitor } from '@/app/log/app-monitor';
import { sessionActions } from '@/app/session/session-slice';
import { store } from '@/app/store/store';
import { createVariantComponent } from './create-variant-component';

const Classic = ({ name }: { name: string }) => <Text>classic {name}</Text>;
const Modern = ({ name }: { name: string }) => <Text>modern {name}</Text>;
const show = (slot: ReturnType<typeof createVariantComponent<{ name: string }, string>>) => {
  // JSX takes a lower-case tag for a built-in element, so the slot needs a capitalised name.
  const Slot = slot;
  return render(
    <Provider store={store}>
      <Slot name="card" />
    </Provider>,
  );
};
const lastLine = () => appMonitor.history().at(-1);

test('a slot follows the running edition', () => {
  store.dispatch(sessionActions.setAppName('velkaRombu'));
  show(
    createVariantComponent({
      name: 'rideConfirmed.driverCard',
      variants: { classic: Classic, modern: Modern },
      select: config => config.uiConfig.rideConfirmedVariants.driverCard,
      fallback: 'classic',
    }),
  );
  expect(screen.getByText('classic card')).toBeTruthy();
  act(() => {
    // The mounted slot is subscribed to the store, so this dispatch alone swaps the design; `act`
    // flushes the update before the next check.
    store.dispatch(sessionActions.setAppName('corvane'));
  });
  expect(screen.getByText('modern card')).toBeTruthy();
});

test('a name without a design is logged and shows the fallback', () => {
  show(
    createVariantComponent({
      name: 'otp',
      variants: { classic: Classic, modern: Modern },
      select: () => 'futuristic',
      fallback: 'classic',
    }),
  );
  expect(screen.getByText('classic card')).toBeTruthy();
  expect(lastLine()).toMatchObject({
    text: 'createVariantComponent[otp]: no component registered for variant "futuristic"',
    category: 'VARIANT_COMPONENT',
  });
});

test('several designs without a choice are logged and show the first', () => {
  const slot = createVariantComponent({ name: 'otp', variants: { modern: Modern, classic: Classic } });
  // This problem is logged when the slot is created, so it can be checked before anything renders.
  expect(lastLine()?.text).toContain("'select' and 'fallback' are required");
  show(slot);
  expect(screen.getByText('modern card')).toBeTruthy();
});
