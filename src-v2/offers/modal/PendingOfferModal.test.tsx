import * as links from '@/platform/links/incoming-links';
import * as alerts from '@/platform/system-alert/system-alert';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { toasts } from '@/testing/toasts';
import { PendingOfferModal } from './PendingOfferModal';

jest.mock('@/design/video/VideoPlayer', () => ({ VideoPlayer: () => null }));

test('an offer out of a link says where its button leads before it opens the page', async () => {
  await signedInRider();
  const open = jest.spyOn(links, 'openOutside').mockResolvedValue(undefined);
  const ask = jest.spyOn(alerts, 'showSystemAlert').mockReturnValue();
  const url = 'https://unblock.example/login';
  const offer = { title: 'Your account is blocked', buttonText: 'Unblock now' };
  renderInApp(<PendingOfferModal offer={{ ...offer, onButtonPress: { type: 'openUrl', url } }} />);
  await rider.press('offer_sheet_button');
  expect(ask.mock.calls).toMatchObject([[{ title: 'Open unblock.example?' }]]);
  expect(open).not.toHaveBeenCalled();
  ask.mock.calls[0]?.[0].buttons.at(-1)?.onPress?.();
  expect(open.mock.calls).toEqual([[url]]);
});

test('an address that leads nowhere says so', async () => {
  await signedInRider();
  const offer = { title: 'Free rides', buttonText: 'Open' };
  renderInApp(
    <PendingOfferModal offer={{ ...offer, onButtonPress: { type: 'openUrl', url: 'https://' } }} />,
  );
  await rider.press('offer_sheet_button');
  expect(toasts()).toEqual(['PageDidNotOpen']);
});
