import assert from 'node:assert';
import type { Rider, Step, Way } from './way';

async function openChat(rider: Rider) {
  if (!(await rider.sees('chat-card'))) await rider.press('chat-entry-button');
}

/**
 * While the driver comes: a message and its answer, a photo, and a call. They end
 * with the ride screen free again.
 */
export const contactSteps: readonly Step[] = [
  {
    name: 'the driver’s answer',
    async go(rider) {
      await openChat(rider);
      if (await rider.sees('chat-message-send')) return;
      await rider.type('chat-input', 'At the blue gate');
      await rider.press('chat-send-button');
    },
    seen: 'chat-message-receive',
  },
  {
    name: 'a photo',
    async go(rider) {
      if (await rider.sees('chat-photo')) return;
      await rider.press('chat-camera-button');
      await rider.press('chat-photo-picker-gallery');
    },
    seen: 'chat-image-bubble',
  },
  {
    name: 'a call',
    before: rider => rider.press('close-chat-button'),
    async go(rider) {
      await rider.press('floating_menu_call');
      await rider.press('call_driver_in_app');
    },
    seen: 'call_hangup',
  },
  { name: 'hung up', go: rider => rider.press('call_hangup'), seen: /^Call ended$/ },
];

/** For flow tests, which stand in for the photo picker. */
export const chatWay: Way = {
  name: 'chat and call',
  story: 'driver-on-the-way',
  steps: contactSteps,
  async atEnd(rider) {
    const messages = (await rider.turn('chatMessages')) as { sentBy: string; message: string }[];
    const own = messages.filter(({ sentBy }) => sentBy === 'customer').map(({ message }) => message);
    assert.deepEqual(own, ['At the blue gate', '📷 Photo']);
  },
};
