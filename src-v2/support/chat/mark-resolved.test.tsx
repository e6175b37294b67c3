// Checks that a MARK_RESOLVED option, chosen while the chat has no issue, asks the backend for the
// next step. The screen opens on a topic and uses up two prepared step answers, one for the
// opening and one for the choice.
jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));

import { backend } from '@/testing/backend';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { ReportIssueChatScreen } from './ReportIssueChatScreen';

const STEP = 'GET /issue/option';
const category = { issueCategoryId: 'app', label: 'APP_RELATED', category: 'The app' };
const resolved = { issueOptionId: 'resolved', label: 'MARK_RESOLVED', option: 'It works again' };

test('“It works again” before anything was reported is said and goes on, since there is nothing to close', async () => {
  await startStory('help');
  const says = (message: string) => [{ id: message, label: '', message, mediaFileUrls: [] }];
  backend.answer(
    STEP,
    { messages: says('What is wrong?'), options: [resolved] },
    { messages: says('Glad to hear it.'), options: [] },
  );
  renderInApp(<ReportIssueChatScreen category={category} />);
  await rider.press('issue-option-resolved');
  expect(await rider.sees(/Glad to hear it/, 5000)).toBe(true);
  // The last step call must carry the chosen option, which the opening call did not.
  expect(backend.sent(STEP).at(-1)?.query.optionId).toBe('resolved');
  expect(await rider.sees('mark-resolve-btn')).toBe(false);
});
