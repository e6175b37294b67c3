import { fireEvent, screen } from '@testing-library/react-native/pure';
import { freshApp } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { eventually } from '@/testing/time';
import { Image } from './Image';

jest.mock('@/config/build-addresses', () => ({
  ...jest.requireActual('@/config/build-addresses'),
  hasAssetHost: true,
}));

jest.mock('./RemoteImage', () => ({ RemoteImage: 'RemoteImage' }));

test('an edition’s own picture takes the place of the app’s drawing once it has loaded', async () => {
  freshApp();
  renderInApp(<Image image="zv_ic_ambulance" accessibilityLabel="Ambulance" />);
  const fetched = await eventually(() => {
    const [found] = screen.UNSAFE_root.findAll(
      ({ type, props }) => typeof type === 'string' && /zv_ic_ambulance\.webp$/.test(props.url),
    );
    if (!found) throw new Error('The picture isn’t asked for');
    return found;
  });
  const labelled = () => screen.getAllByLabelText('Ambulance').length;
  expect([labelled(), fetched.props['aria-hidden']]).toEqual([1, true]);
  fireEvent(fetched, 'load');
  expect(labelled()).toBe(1);
});
