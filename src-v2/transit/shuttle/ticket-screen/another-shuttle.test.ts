import { cleanupAsync, screen } from '@testing-library/react-native/pure';
import { backend, noNetwork } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass } from '@/testing/time';

afterEach(cleanupAsync);

test('who waits for a shuttle that another one replaces reads its number, also when the call for it got lost', async () => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation();
  await startStory('shuttle-ticket');
  await renderApp();
  const numbers = () => screen.getAllByText(/^P\d+$/).map(({ children }) => children.join());
  const [before] = await eventually(numbers, 30_000);
  await pass(5000);
  backend.answer('*', noNetwork);
  await rider.turn('swapShuttle');
  await pass(3000);
  expect(numbers()).toContain(before);
  backend.answer('*');
  await eventually(() => expect(numbers()).not.toContain(before), 12_000);
});
