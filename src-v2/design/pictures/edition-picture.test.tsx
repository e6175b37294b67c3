/*
 * Checks how a picture fetched for an edition takes over from what the app draws itself. The
 * drawing has to stay until the fetched picture reports that it has loaded, and a picture that
 * failed once must not be requested by a later mount. Nothing is really fetched: each test finds
 * the requested picture by the end of its address, then fires load or error on it by hand.
 */
import { fireEvent, screen } from '@testing-library/react-native/pure';
import { Fragment } from 'react';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { eventually } from '@/testing/time';
import { Text } from '../text/Text';
import { Image } from './Image';
import { OwnPicture } from './OwnPicture';

jest.mock('@/config/build-addresses', () => ({
  ...jest.requireActual('@/config/build-addresses'),
  hasAssetHost: true,
}));

// A string as component renders as a plain host element, which keeps its url prop and can be found
// in the tree by askedFor.
jest.mock('./RemoteImage', () => ({ RemoteImage: 'RemoteImage' }));

beforeEach(freshApp);

const askedFor = (name: string) =>
  screen.UNSAFE_root.findAll(
    ({ type, props }) => typeof type === 'string' && String(props.url).endsWith(`/${name}.webp`),
  );
const found = (name: string) =>
  eventually(() => {
    const [picture] = askedFor(name);
    if (!picture) throw new Error('The picture isn’t asked for');
    return picture;
  });

test('an edition’s own picture takes the place of the app’s drawing once it has loaded', async () => {
  renderInApp(<Image image="zv_ic_ambulance" accessibilityLabel="Ambulance" />);
  const fetched = await found('zv_ic_ambulance');
  const labelled = () => screen.getAllByLabelText('Ambulance').length;
  // While both are mounted, the fetched picture is hidden from screen readers, so the label is
  // found once and not twice.
  expect([labelled(), fetched.props['aria-hidden']]).toEqual([1, true]);
  fireEvent(fetched, 'load');
  expect(labelled()).toBe(1);
});

test('a picture that the edition lacks is asked for once in a run', async () => {
  const { rerender } = renderInApp(<Image key="first" image="zv_ic_boating_icon" />);
  fireEvent(await found('zv_ic_boating_icon'), 'error');
  rerender(
    <Fragment key="later">
      <Image image="zv_ic_boating_icon" />
      <Image image="zv_ic_gift_box" />
    </Fragment>,
  );
  // Once the second picture is requested, the later render has got far enough to request the first
  // as well, so the empty list below isn't merely early.
  await found('zv_ic_gift_box');
  expect(askedFor('zv_ic_boating_icon')).toEqual([]);
});

test('an operator’s own emblem takes the place of what the app draws once it has loaded', async () => {
  renderInApp(
    <OwnPicture image="zv_ic_ticket_mask" style={{ width: 40 }}>
      <Text textWithoutTranslation="drawn" />
    </OwnPicture>,
  );
  const fetched = await found('zv_ic_ticket_mask');
  expect(screen.queryByText('drawn')).not.toBeNull();
  fireEvent(fetched, 'load');
  expect(screen.queryByText('drawn')).toBeNull();
});
