/*
 * Plays the driver's side of the current ride's chat. What the driver writes goes into the mock
 * documents first, which wakes the chat's listeners, and then out as a push. A rider's message
 * leads to the next saying after a delay on the mock clock. No counter is kept: whose turn it is
 * among the sayings follows from the driver's messages already stored.
 */
import type { DocumentFields } from '@/platform/document-store/document-store-types';
import { newId } from '@/platform/ids/new-id';
import { mockClock } from '../mock-clock';
import { mockSwitch } from '../panel-controls';
import { sendPush } from '../pushes/send-push';
import { mockBookings } from '../ride/mock-bookings';
import { mockDocuments } from './mock-documents';

const ANSWERS_AFTER_MS = 2000;

export const driverIsSilent = mockSwitch('driverIsSilent', 'The driver doesn’t answer messages');

/** What the driver says, in turn: translated, as a quick reply, and plain. */
const sayings = [
  { message: 'ಎರಡು ನಿಮಿಷದಲ್ಲಿ ಬರುತ್ತೇನೆ', translatedText: 'I’ll be there in two minutes' },
  { message: 'qr_in_traffic' },
  { message: 'Okay, I’ll stop near the main gate' },
];

const currentChannel = () => mockBookings.current().state.bookingId ?? '';
const pathOf = (channelId: string) => `Chats/${channelId}/messages`;

/** The driver of the current ride writes the text, or else the next of the sayings. */
export function driverWrites(text?: string) {
  const channelId = currentChannel();
  // Only this channel is counted, so the sayings start over with a new booking.
  const said = Object.values(mockDocuments.read(pathOf(channelId))).filter(
    ({ sentBy }) => sentBy === 'Driver',
  );
  // With four driver messages stored, 4 % 3 picks index 1, the quick reply. A text passed in also
  // counts towards the next turn.
  const content = text ? { message: text } : sayings[said.length % sayings.length];
  mockDocuments.write(pathOf(channelId), {
    [newId()]: { ...content, sentBy: 'Driver', timestamp: mockClock.now() },
  });
  sendPush({
    type: 'CHAT_MESSAGE',
    title: 'Message from your driver',
    entityIds: channelId,
    entity: { channelId },
  });
}

export function answerRider(path: string, { sentBy }: DocumentFields) {
  if (sentBy !== 'customer' || path !== pathOf(currentChannel()) || driverIsSilent.get()) return;
  // The channel is looked up again when the delay ends, so the reply goes to the booking that is
  // current by then.
  mockClock.after(ANSWERS_AFTER_MS, () => driverWrites());
}
