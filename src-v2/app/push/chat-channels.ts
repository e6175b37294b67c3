/** The channel of a chat about a ride, between its rider and a contact. */
export const rideChatChannelId = (rideId: string, contactPersonId: string) => `${rideId}$${contactPersonId}`;

/** The channel of a chat about an SOS outside a ride. */
export const generateNoRideChatChannelId = (sosId: string, contactPersonId: string) =>
  `sos$${sosId}$${contactPersonId}`;

/** What a chat between two riders is about. The channel of a chat with a driver tells nothing. */
export function subjectOfChat(channelId = ''): { ride?: string; sosId?: string } {
  const [first, second] = channelId.split('$');
  if (second === undefined) return {};
  return first === 'sos' ? { sosId: second } : { ride: first };
}
