/*
 * Lets a developer pick a sample push message and send it, tap it or show it as a notification.
 * The choice in the panel holds the name of a sample, and the actions look that sample up when
 * they are pressed. Message data is built by pushDataOf on all three ways, so they differ in how
 * it reaches the app and not in its form.
 */
import { push } from '@/platform/push/push';
import type { MockFeature } from '../mock-feature';
import { button, mockChoice, opener } from '../panel-controls';
import { losesRidePushes } from './ride-pushes';
import { type MockPush, pushDataOf, sendPush, tapPush } from './send-push';

const sharer = { personId: 'mock-contact-001' };

/** One message for each place that a tap can lead to. */
const samples = {
  driverChat: { type: 'CHAT_MESSAGE', title: 'Your driver wrote' },
  contactChat: { type: 'CHAT_MESSAGE', title: 'Your contact wrote', entity: { source: 'TRUSTED_CONTACT' } },
  followChat: {
    type: 'CHAT_MESSAGE',
    title: 'A friend on a ride wrote',
    entity: { source: 'USER', ...sharer },
  },
  supportChat: {
    type: 'CHAT_MESSAGE',
    title: 'Support answered',
    entity: { issueReportId: 'mock-issue-001' },
  },
  sharedRide: { type: 'SHARE_RIDE', title: 'A ride is shared with you', entity: sharer },
  sos: { type: 'SOS_TRIGGERED', title: 'A friend needs help', entity: { sosId: 'mock-sos-001', ...sharer } },
  sosResolved: { type: 'SOS_RESOLVED', title: 'Your friend is safe', entity: { sosId: 'mock-sos-001' } },
  bus: { type: 'BUS_APPROACHING', title: 'Your bus is near' },
  reward: { type: 'PAYOUT_REWARD', title: 'You have earned a reward' },
} satisfies Record<string, MockPush>;
/**
 * The samples use satisfies instead of a type annotation, so their names survive as a union here.
 */
type Sample = keyof typeof samples;

/**
 * Object.fromEntries widens the keys to plain strings, hence the cast to Sample below.
 */
const titles = Object.fromEntries(Object.entries(samples).map(([name, { title }]) => [name, title]));
const chosen = mockChoice('pushKind', '', titles as Record<Sample, string>);
const chosenPush = () => samples[chosen.get()];

async function showNotification() {
  // Asked for first and awaited, because the system may hold back a notification from an app
  // without permission.
  await push.requestPermission();
  await push.show({ title: chosenPush().title, data: pushDataOf(chosenPush()) });
}

export const pushesMock: MockFeature = {
  panel: {
    subject: 'Phone',
    sections: {
      'Push messages': [
        chosen,
        button('Send it', () => sendPush(chosenPush())),
        opener('Tap it', () => tapPush(chosenPush())),
        button('Show it as a notification', showNotification),
        losesRidePushes,
      ],
    },
  },
  controls: { sendPush, tapPush, samplePush: (name: Sample) => pushDataOf(samples[name]) },
};
