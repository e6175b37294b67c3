/*
 * Checks the card from the loading of the city's data to the route handed to its caller.
 */
import { screen } from '@testing-library/react-native';
import { signedInRider } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { PremiumBusSelectionCard } from './PremiumBusSelectionCard';

test('the chips come with the city’s data, and lead to the directions of their route', async () => {
  await signedInRider();
  const onChooseRoute = jest.fn();
  renderInApp(<PremiumBusSelectionCard onChooseRoute={onChooseRoute} />);
  // Right after the first render the data isn't there yet, so there must be no chip.
  expect(screen.queryByTestId('premium-bus-card')).toBeNull();
  await rider.press('premium-bus-card');
  await rider.sees('premium-route', 5000);
  // One chip leads to two rows, as both routes share its short name.
  expect(screen.getAllByTestId('premium-route')).toHaveLength(2);
  await rider.press('premium-route');
  expect(onChooseRoute).toHaveBeenCalledWith(expect.objectContaining({ serviceType: 'PREMIUM' }));
});
