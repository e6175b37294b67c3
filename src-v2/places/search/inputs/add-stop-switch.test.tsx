/*
 * Checks that the `enableAddStop` flag takes away the button that adds a stop, but not the input
 * of the stop itself.
 */
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { InputGroup } from './InputGroup';

test.each([true, false])('an operator can do without stops on the way: %s', async enableAddStop => {
  await signedInRider();
  // Set before rendering, so the inputs are drawn with the flag from the start.
  setRemoteValue('new_feature_flags', JSON.stringify({ bangalore: { enableAddStop } }));
  renderInApp(
    <InputGroup source={null} stops={[null]} slot={0} text="" onType={() => {}} onStopsChange={() => {}} />,
  );
  expect([await rider.sees('stop-input-0'), await rider.sees('add-stop')]).toEqual([true, enableAddStop]);
});
