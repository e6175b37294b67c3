/*
 * Plays the detour of a rider who wants to share but has no contact yet: from a sharing sheet to
 * the contact form and back. Both sheets run through the same steps, and differ in how they are
 * reached.
 */
import { act, cleanupAsync } from '@testing-library/react-native/pure';
import { goBack } from '@/app/routes/navigate';
import { startStory } from '@/testing/fresh-app';
import { renderApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { toasts } from '@/testing/toasts';

// The video player is replaced by one that draws nothing, since the test doesn't look at videos.
jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));
afterEach(cleanupAsync);

const liveLocation = [
  'ride_confirmed_safety',
  'safety_share_live_location',
  'share-live-location-confirm-button',
  'share-location-add-contacts',
];

test.each([
  ['the ride', 'live-tracking', ['floating_menu_share', 'live-tracking-setup']],
  ['the live location', 'live-location-sharing', liveLocation],
])(
  'who adds a contact to share %s with finds that sheet again, with the contact',
  async (_, sheet, steps) => {
    await startStory('driver-arrived');
    await renderApp();
    // One press after the other, as each may open what the next one needs.
    for (const id of steps) await rider.press(id);
    await pass(1000);
    // The sheet must be gone here, or finding it at the end would prove nothing about the return.
    expect(await rider.sees(sheet)).toBe(false);
    for (const id of ['add-first-contact', 'add-contact-manually']) await rider.press(id);
    await rider.type('mobile-number-input', '9999955551');
    await rider.type('name-input', 'Amma');
    await rider.press('save-contact-button');
    await pass(3000);
    await act(async () => goBack());
    await pass(1000);
    // The anchored pattern matches a text that is the name and nothing else.
    expect([await rider.sees(sheet), await rider.sees(/^Amma$/)]).toEqual([true, true]);
    expect(toasts()).toContain('EmergencyContactsAdded');
  },
);
