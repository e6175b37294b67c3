/*
 * Plays choices from the icon's menu through the native listener and counts the searches they
 * begin.
 */
import { quickActions } from '@/testing/fake-phone';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { pass } from '@/testing/time';
import { useQuickActions } from './use-quick-actions';

jest.mock('./open-home', () => ({ openHome: async () => undefined }));
jest.mock('./shortcuts', () => ({ handleSearchShortcutAction: (source: string) => mockBegun.push(source) }));
/**
 * The mock above reads this array only when it is called, by which time it exists.
 */
const mockBegun: string[] = [];
/**
 * The listener was added during the imports, so it hears choices without any screen.
 */
const [[choose]] = quickActions.addListener.mock.calls as unknown as [[(choice: { id: string }) => void]];

test('an entry of the icon’s menu is followed once, also when the app runs on without a screen', async () => {
  freshApp();
  const screen = renderHookInApp(useQuickActions);
  choose({ id: 'bookRide' });
  await pass(1);
  expect(mockBegun).toHaveLength(1);

  screen.unmount();
  renderHookInApp(useQuickActions).unmount();
  await pass(1);
  expect(mockBegun).toHaveLength(1);

  // Nothing is mounted now, so the choice waits for the next mount.
  choose({ id: 'bookRide' });
  renderHookInApp(useQuickActions);
  await pass(1);
  expect(mockBegun).toHaveLength(2);
});
