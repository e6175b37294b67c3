/*
 * Checks how a contact's chat message reaches the rider during a ride: as a toast while the chat
 * is closed, and in the chat itself once it is open. The helper plays the contact's side, and the
 * test compares the toasts before and after the chat opens.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { rideChatChannelId } from '@/app/push/chat-channels';
import { messagesPath } from '@/chat/store/chat-message';
import { mockDocuments } from '@/devtools/mock-backend/chat/mock-documents';
import { sendPush } from '@/devtools/mock-backend/pushes/send-push';
import { scenarioEngine } from '@/devtools/mock-backend/scenario-engine';
import { startStory, turn } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

afterEach(cleanupAsync);

const mother = 'mock-contact-9999911111';

async function writes(message: string) {
  // The channel belongs to the running ride and this contact, so the story must have started a
  // ride before this is called.
  const channelId = rideChatChannelId(scenarioEngine.getState().rideId ?? '', mother);
  const entity = { source: 'TRUSTED_CONTACT', channelId };
  // The message is stored before the push tells of it, so a chat opened from the toast finds it
  // there.
  await act(async () => {
    mockDocuments.write(messagesPath(channelId), {
      [message]: { message, sentBy: mother, timestamp: Date.now() },
    });
    sendPush({ type: 'CHAT_MESSAGE', title: 'Meera', body: message, entity });
  });
  // A toast takes touches once it has come in.
  await pass(1500);
}

test('a contact who writes is told to a rider who looks at the ride, and then read in the open chat alone', async () => {
  await startStory('safety-ride');
  turn('setDriving', false);
  await renderApp();
  await pass(6000);
  await writes('Are you all right?');
  expect(toasts()).toEqual(['Meera: Are you all right?']);
  await rider.press('toast-button');
  expect(await rider.sees('close-chat-button', 20_000)).toBe(true);
  await writes('Call me');
  // Still one toast, the first: the second message was shown in the chat without another.
  expect([await rider.sees(/^Call me$/), toasts().length]).toEqual([true, 1]);
});
