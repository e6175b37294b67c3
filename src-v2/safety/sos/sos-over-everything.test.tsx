import { act } from '@testing-library/react-native/pure';
import { paymentPage } from '@/app/back-press/payment-page';
import { releaseFront } from '@/app/routes/hold-front';
import { SystemModal } from '@/design/modal/SystemModal';
import { OverlayPage } from '@/payments/sdk/OverlayPage';
import { showOverlay } from '@/payments/sdk/PaymentOverlays';
import { VantaFragmentView } from '@/platform/payment-sdk/payment-sdk';
import { fakeLocationService } from '@/testing/fake-location-service';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { pass } from '@/testing/time';
import { activateSos, cancelSos } from './countdown';

test('an SOS lies over a payment, which waits for it, and over a code in full screen, which closes', async () => {
  fakeLocationService();
  await startStory('safety');
  const closeCode = jest.fn();
  const leavePayment = jest.spyOn(VantaFragmentView, 'onBackPressed').mockReturnValue(true);
  renderInApp(<SystemModal onRequestClose={closeCode} />);
  const page = (
    <OverlayPage testID="payment-page" titleKey="Cancel" onBack={jest.fn()}>
      {null}
    </OverlayPage>
  );
  act(() => void showOverlay(page));
  expect(await rider.sees('payment-page')).toBe(true);

  act(() => activateSos('shake', { isRideEnded: false }));
  await pass(500);
  expect([await rider.sees('payment-page'), closeCode.mock.calls.length]).toEqual([false, 1]);
  expect([paymentPage.takesBackPress(), leavePayment.mock.calls]).toEqual([false, []]);

  cancelSos();
  act(releaseFront);
  await pass(500);
  expect(await rider.sees('payment-page')).toBe(true);
});
