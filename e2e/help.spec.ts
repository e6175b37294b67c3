/*
 * Plays a rider's conversations with support: by topic with an agent, with a bot, in the CRM's own
 * page, offline, and when support asks whether an issue is solved. The stories set the scene, the
 * rider acts through test ids, and `turn` plays the other side, as when the agent sends files or a
 * call fails. What the rider sees is checked on the page, and in several tests the outcome is also
 * read back through `turn`. The browser runs with a made-up microphone, so that a voice note can
 * be recorded.
 */
import { expect, type Page, test } from '@playwright/test';
import config from '../playwright.config';
import { picture } from './kit/picture';
import { passTime, startStory } from './kit/story';
import { turn } from './kit/turn';

const { launchOptions } = config.use ?? {};
// `launchOptions` given here replaces that of the config as a whole, so its options and its
// arguments are spread back in. The two flags supply a fake media device and answer the browser's
// permission prompt, which no one could press in a test.
test.use({
  launchOptions: {
    ...launchOptions,
    args: [
      ...(launchOptions?.args ?? []),
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
    ],
  },
});

const press = async (page: Page, ...ids: string[]) => {
  // Only visible matches count, so an element with the same id on a hidden screen isn't picked.
  for (const id of ids) await page.getByTestId(id).filter({ visible: true }).last().click();
};
const chat = (page: Page) => page.getByTestId('issue-chat').last();

async function attach(
  page: Page,
  source: string,
  files: { name: string; mimeType: string; buffer: Buffer }[],
) {
  await press(page, 'attach-file');
  // Waiting starts before the press that opens the chooser, or the event could be missed.
  const chooser = page.waitForEvent('filechooser');
  await press(page, `attach-${source}`);
  await (await chooser).setFiles(files);
}

async function photo(page: Page, name: string, colour: string) {
  // Draws the picture in the browser, which saves keeping image files beside the tests. The
  // different colours tell the photos apart.
  const address = await page.evaluate(fill => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 600, height: 400 });
    const pen = canvas.getContext('2d') as CanvasRenderingContext2D;
    pen.fillStyle = fill;
    pen.fillRect(0, 0, 600, 400);
    return canvas.toDataURL('image/png');
  }, colour);
  // A data URL is a header, a comma and the content, so the part after the comma is what gets
  // decoded.
  return { name, mimeType: 'image/png', buffer: Buffer.from(address.split(',')[1] ?? '', 'base64') };
}

test('a topic leads to an agent, who gets files and a voice note', async ({ page, context }) => {
  await context.grantPermissions(['geolocation', 'microphone']);
  await startStory(page, 'help');
  await expect(page.getByTestId('issue-category-driver')).toBeVisible();
  await picture(page, 'help-1-home');
  await page.getByTestId('issue-category-app').scrollIntoViewIfNeeded();
  await picture(page, 'help-2-home-topics');
  await press(page, 'issue-category-driver');
  await expect(page.getByTestId('rides-list').getByTestId('ride-card').first()).toBeVisible();
  await picture(page, 'help-3-pick-ride');
  // Takes the second ride and not the first, so a choice that fell back to the latest ride
  // wouldn't go through the same press.
  await page
    .getByTestId(/^ride-card-/)
    .filter({ visible: true })
    .nth(1)
    .click();
  await expect(chat(page)).toContainText('What went wrong in your ride?');
  await picture(page, 'help-4-options');
  await press(page, 'issue-option-rude');
  await expect(page.getByTestId('issue-chat-input')).toBeVisible();

  await attach(page, 'media', [
    await photo(page, 'seat.png', '#8ec5f5'),
    await photo(page, 'door.png', '#d9b382'),
  ]);
  // Waits until both are ready. The count then grows with the document and the voice note, to the
  // four checked below.
  await expect(page.getByTestId('attachment-ready')).toHaveCount(2);
  await attach(page, 'document', [
    { name: 'Receipt.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4 %%EOF') },
  ]);
  await press(page, 'attach-file');
  await picture(page, 'help-5-attach');
  await press(page, 'attach-voice');
  // Matches 00:02 to 00:09, so at least two seconds are recorded before the recorder is stopped.
  await expect(page.getByText(/00:0[2-9]/)).toBeVisible();
  await picture(page, 'help-6-recording');
  await press(page, 'recorder-toggle', 'recorder-confirm');
  await expect(page.getByTestId('attachment-ready')).toHaveCount(4);
  await page.getByTestId('issue-chat-input').fill('He shouted at me when I asked for the other way.');
  await picture(page, 'help-7-describe');
  await press(page, 'issue-chat-send');
  await expect(chat(page)).toContainText('support team, who will answer here');
  // The agent answers only after a while, so time is moved on by four seconds.
  await passTime(page, 4000);
  await expect(chat(page)).toContainText('Meera');
  await picture(page, 'help-8-agent');
});

test('the agent sends files, and the rider closes and rates the issue', async ({ page }) => {
  await startStory(page, 'help');
  await press(page, 'issue-category-app', 'issue-option-other');
  await page.getByTestId('issue-chat-input').fill('The map is blank.');
  // Enter sends just as the button does, and the field keeps the focus for the next message.
  await page.keyboard.press('Enter');
  await expect(page.getByTestId('issue-chat-input')).toBeFocused();
  await expect(chat(page)).toContainText('support team, who will answer here');
  await turn(page, 'agentSendsFiles');
  await expect(page.getByText('+1')).toBeVisible({ timeout: 10_000 });
  await picture(page, 'help-9-agent-files');
  await page.getByText('+1').click();
  // More pictures were sent than the message shows, and "+1" has to open all five.
  await expect(page.getByTestId('media-image-open')).toHaveCount(5);
  await press(page, 'play-video');
  // A moving time proves that the video plays and not merely that a player is there. Without a
  // video the value is NaN, which isn't above 0, so the wait goes on.
  await page.waitForFunction(() => Number(document.querySelector('video')?.currentTime) > 0);
  // Listens before the press, as with the file chooser.
  const download = page.waitForEvent('download');
  await page.getByText('Refund.pdf').click();
  expect((await download).suggestedFilename()).toBe('Refund.pdf');

  await page.getByText('Mark as resolved').last().click();
  await picture(page, 'help-10-resolve');
  await press(page, 'mark-resolve-btn', 'csat-good-button');
  await picture(page, 'help-11-rate');
  await press(page, 'csat-submit-button');
  await expect(page.getByTestId('issue-closed')).toBeVisible();
  await picture(page, 'help-12-closed');
  // The empty objects match any issue, but the array has to have three entries: the one just
  // closed and rated comes first, and two others were there already.
  expect(await turn(page, 'issues')).toMatchObject([{ status: 'CLOSED', rating: 'THUMBS_UP' }, {}, {}]);

  // After a reload the closed issue has to be fetched again, so the list and the chat below show
  // what was kept and not what the page remembered.
  await page.reload();
  await page.getByTestId('tab-ProfileTab').click();
  await press(page, 'profile-helpAndSupport', 'closed-tickets-row');
  await expect(page.getByTestId(/^closed-ticket-/)).toHaveCount(3);
  await picture(page, 'help-13-closed-tickets');
  await page
    .getByTestId(/^closed-ticket-/)
    .first()
    .click();
  await expect(chat(page)).toContainText('The map is blank');
  await expect(chat(page)).toContainText('Meera');
  await picture(page, 'help-14-closed-chat');
});

test('the bot asks, sees a screenshot and hands over', async ({ page }) => {
  await startStory(page, 'help-bot');
  await press(page, 'chat-with-support');
  await expect(page.getByTestId('issue-option-fare')).toBeVisible();
  await picture(page, 'help-bot-1');
  await press(page, 'issue-option-fare');
  await page.getByText('The toll', { exact: true }).click();
  // Seen between the rider's answer and the bot's next message, so it's checked before that
  // message.
  await expect(page.getByLabel('Support is typing')).toBeVisible();
  await expect(chat(page)).toContainText('What should they know?');
  await picture(page, 'help-bot-2-handed-over');
  await page.getByTestId('issue-chat-input').fill('There was no toll on the way.');
  await press(page, 'issue-chat-send');
  await expect(chat(page)).toContainText('support team, who will answer here');
  await press(page, 'header-back', 'active-tickets-row');
  await picture(page, 'help-bot-3-active');
  // Without `first()`, a second active ticket would make this click fail, so it also shows that
  // the handover left just one.
  await page.getByTestId(/^active-ticket-/).click();
  await expect(chat(page)).toContainText('There was no toll');
  await picture(page, 'help-bot-4-read-back');
  await press(page, 'header-back');
  await page.getByTestId(/^ticket-.*-actions$/).click();
  await picture(page, 'help-bot-5-swiped');
  // Resolved from the list with the rating skipped, after which no request is left open.
  await press(page, 'resolve-ticket', 'mark-resolve-btn', 'csat-skip-button');
  await expect(page.getByText('No open requests')).toBeVisible();

  await press(page, 'header-back');
  // Has to be set before the chat is opened, as the bot is to fail at the start of the
  // conversation.
  await turn(page, 'setSwitch', 'botFails', true);
  await press(page, 'chat-with-support');
  await expect(page.getByTestId('restart-bot')).toBeVisible();
  await picture(page, 'help-bot-6-failed');
  await press(page, 'restart-bot');
  // The restart gets through with no further turn, and the bot begins again with its first
  // question.
  await expect(page.getByTestId('issue-option-fare')).toBeVisible();
});

test('the CRM answers in its own page, and its closed tickets can be read', async ({ page }) => {
  await startStory(page, 'help-crm');
  await press(page, 'issue-category-app');
  // The CRM's page sits in an iframe, which locators on the page itself don't look into.
  await expect(page.frameLocator('iframe').last().getByText('You are signed in')).toBeVisible();
  await picture(page, 'help-crm-1');
  await press(page, 'webview_close', 'closed-tickets-row');
  await expect(page.getByTestId('closed-ticket-CRM-1987')).toBeVisible();
  await picture(page, 'help-crm-2-closed');
  await press(page, 'closed-ticket-CRM-1987');
  // Accepts the message with a curly or a straight apostrophe.
  await expect(
    page.getByText('My refund hasn’t come.').or(page.getByText("My refund hasn't come.")),
  ).toBeVisible();
  await picture(page, 'help-crm-3-conversation');
  // Twice: out of the conversation, then out of the list of closed tickets.
  await press(page, 'header-back', 'header-back');
  await page.getByTestId('faq-category-faq-metro').click();
  await expect(page.getByText('hold its code to the reader')).toBeVisible();
  await picture(page, 'help-crm-4-questions');
  await press(page, 'header-back', 'business-questions');
  await press(page, 'business_issue_faq_2');
  await picture(page, 'help-crm-5-business');
});

test('offline on a small phone, a message waits and arrives once', async ({ page, context }) => {
  await page.setViewportSize({ width: 320, height: 568 });
  await startStory(page, 'long-support-chat');
  await expect(chat(page)).toContainText('Message 300');
  // Only once the chat has loaded, so that sending is what fails.
  await context.setOffline(true);
  await page.getByTestId('issue-chat-input').fill('I am in a tunnel.');
  await press(page, 'issue-chat-send');
  await expect(page.getByText('Your message wasn’t sent')).toBeVisible();
  await picture(page, 'help-small-1-offline');
  // The text stays in the field, so the rider can send it again without typing.
  await expect(page.getByTestId('issue-chat-input')).toHaveValue('I am in a tunnel.');
  await context.setOffline(false);
  // The message gets through but its answer is unreadable, so the app can't tell at first that it
  // was sent.
  await turn(page, 'failNext', 'POST /issue/:issueId/chat/message', 'garbled');
  await press(page, 'issue-chat-send');
  // It arrived although its answer was lost: the next poll finds it, and the field empties itself.
  await expect(page.getByTestId('issue-chat-input')).toHaveValue('');
  // That the rider wrote it is heard, too.
  await expect(chat(page).getByRole('group', { name: 'You: I am in a tunnel.' })).toHaveCount(1);
  await press(page, 'attach-file');
  // All of the last choice has to fit on a screen 568 high.
  await expect(page.getByTestId('attach-voice')).toBeInViewport({ ratio: 1 });
  await picture(page, 'help-small-2-attach');
  // Half of the 320 wide and close to the top, above the sheet, which this closes so that the
  // header can be pressed.
  await page.mouse.click(160, 20);
  await press(page, 'header-back');
  await expect(page.getByTestId('issue-chat-screen')).toBeHidden();
});

test('support takes an issue for solved, and the rider says whether it is', async ({ page }) => {
  await startStory(page, 'long-support-chat');
  await expect(chat(page)).toContainText('Message 300');
  // Makes support send the prompt, which reaches the open chat without a reload.
  await turn(page, 'raisePrompt', 'AUTO_MARKED_RESOLVED');
  await expect(page.getByTestId('prompt-stillHaveIssue')).toBeVisible();
  await picture(page, 'help-prompt-1');
  await press(page, 'prompt-reopen');
  // Reopening has to be finished before the second prompt is raised, as that one asks about an
  // open issue.
  await expect(chat(page)).toContainText('We have opened the issue again.');
  await turn(page, 'raisePrompt', 'SATISFACTION_PROMPT');
  await expect(page.getByTestId('prompt-satisfaction')).toBeVisible();
  await picture(page, 'help-prompt-2');
  await press(page, 'prompt-solved', 'csat-bad-button', 'csat-submit-button');
  await expect(page.getByTestId('issue-closed')).toBeVisible();
  // One entry, so this story has a single issue, and the bad rating closes it all the same.
  expect(await turn(page, 'issues')).toMatchObject([{ status: 'CLOSED', rating: 'THUMBS_DOWN' }]);
});

test('a ticket is picked for its topic', async ({ page }) => {
  await startStory(page, 'my-tickets');
  await expect(page.getByTestId(/^ticket-card-/).first()).toBeVisible();
  // The story opens at the tickets. Waiting for a card first makes sure they're there before the
  // rider goes round by the profile to help.
  await page.goto('/');
  await press(page, 'tab-ProfileTab', 'profile-helpAndSupport', 'issue-category-ticket');
  await expect(page.getByText('Select a ticket')).toBeVisible();
  await picture(page, 'help-ticket-1');
  await page
    .getByTestId(/^ticket-card-/)
    .filter({ visible: true })
    .first()
    .click();
  await press(page, 'issue-option-other');
  await page.getByTestId('issue-chat-input').fill('The gate did not open.');
  await press(page, 'issue-chat-send');
  await expect(chat(page)).toContainText('support team, who will answer here');
  // Any string will do for the booking: what matters is that the picked ticket went along with the
  // issue.
  expect((await turn(page, 'issues'))[0]).toMatchObject({
    categoryId: 'ticket',
    ticketBookingId: expect.any(String),
  });
});
