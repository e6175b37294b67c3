/*
 * Starts the whole app with both ticket calls of the CRM refused, and checks that an issue from
 * the app's own list still shows among the active tickets.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { navigate } from '@/app/routes/navigate';
import { mockIssues } from '@/devtools/mock-backend/support/mock-issues';
import { backend, refusal } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';

jest.setTimeout(120_000);
afterEach(cleanupAsync);

test('what was reported in the app can be followed while the CRM doesn’t answer', async () => {
  await startStory('help-crm');
  for (const call of ['GET /getAllActiveTickets', 'GET /getClosedTicketIds'])
    backend.answer(call, refusal(500));
  // Added before the app renders, so that the first list it loads already has the issue.
  const { id } = mockIssues.add({
    category: 'The app',
    status: 'OPEN',
    description: '',
    mediaFiles: [],
    chats: [],
  });
  await renderApp();
  await act(async () => navigate('activeTicketsScreen'));
  expect(await rider.sees(`active-ticket-normal-${id}`, 20_000)).toBe(true);
});
