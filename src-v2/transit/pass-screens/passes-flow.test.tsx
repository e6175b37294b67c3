/*
 * Tests the buying and holding of passes against the mock backend, some in the whole app and
 * others on a single screen or hook. Each test starts from a story, scripts what certain routes
 * answer, acts as the rider and then checks signs on screen, toasts, requests or stored data. Time
 * moves only as the helpers advance it, so waits of minutes are cheap, but a step that needs time
 * must be given it.
 */
import { act, cleanupAsync, screen } from '@testing-library/react-native';
import type { TransportStation } from '@/api/entities/transit/public-transport-data';
import { paymentCustomer } from '@/api/samples/account';
import { api } from '@/app/http/api';
import { navigate } from '@/app/routes/navigate';
import { navigationRef } from '@/app/routes/navigation-ref';
import { sessionActions } from '@/app/session/session-slice';
import { deleteRiderItems, getStringItem } from '@/app/storage/storage';
import { dispatch, store } from '@/app/store/store';
import { recordServerClock } from '@/app/time/server-clock';
import { passGroups, productOf } from '@/devtools/mock-backend/passes/passes-on-sale';
import { orderOpened, orderReached } from '@/payments/orders/orders-slice';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { backend, noNetwork, refusal } from '@/testing/backend';
import { putAway, takeUp } from '@/testing/fake-app-state';
import { permissions } from '@/testing/fake-camera';
import { freshApp, startStory, turn } from '@/testing/fresh-app';
import { renderApp, renderHookInApp, renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { eventually, pass, settled } from '@/testing/time';
import { toasts } from '@/testing/toasts';
import type { Sign } from '@/testing/ways/way';
import { followLeftOrder } from '../booking/result/follow-left-order';
import { PASS_PURCHASE } from '../booking/result/settle-order';
import { getCachedPassPhoto, getCachedPurchasedPasses } from '../passes/pass-cache';
import { DAY_MS } from '../passes/pass-dates';
import { refreshPasses } from '../passes/refresh-passes';
import { verifyPass } from '../passes/verify-pass';
import { TakePhotoFlow } from './buying/TakePhotoFlow';
import { useSetPreferredRoute } from './held/use-set-preferred-route';
import { PassHistoryFlow } from './history/PassHistoryFlow';
import { PassesTab } from './PassesTab';

jest.mock('@/platform/camera/CameraPreview', () => require('@/testing/fake-camera').camera);
jest.mock('@/platform/permissions/media-permissions', () => require('@/testing/fake-camera').permissions);
jest.mock('@/platform/photos/photo-picker', () => require('@/testing/fake-camera').photos);
jest.mock('@/platform/files/base64-file', () => require('@/testing/fake-camera').base64File);
jest.mock('@/platform/files/form-part', () => require('@/testing/fake-camera').formPart);
// The buying tests go through many screens, far more than Jest's default of five seconds allows
// for.
jest.setTimeout(180_000);

const LIST = 'GET /multimodal/pass/list';
const VERIFY = 'POST /multimodal/pass/:id/verify';
const UPLOAD = 'POST /multimodal/pass/:id/uploadProfilePicture';

/**
 * The sign is part of the compared pair, so a failure names the sign that was missing.
 */
const sees = async (sign: Sign, withinMs = 20_000) =>
  expect([sign, await rider.sees(sign, withinMs)]).toEqual([sign, true]);

/**
 * Waits for each sign before pressing it, so a list of signs reads as a path through the screens
 * and stops at the first one that doesn't appear.
 */
async function press(...signs: Sign[]) {
  for (const sign of signs) {
    await sees(sign);
    // The payment page's button waits for the order's status.
    await pass(2000);
    await rider.press(sign);
  }
}

async function openApp(story: string) {
  freshApp();
  await renderApp();
  await settled(Promise.resolve(turn('openStory', story)));
}

/** The passes tab alone, which is quicker than the whole app. */
async function openTab(story: string, prepare?: () => unknown) {
  await startStory(story);
  dispatch(sessionActions.setCurrentLocation({ lat: 12.9, lng: 77.6 } as never));
  dispatch(sessionActions.setCurrentLocationCoords({ coords: { latitude: 12.9, longitude: 77.6 } }));
  // Runs after the story and the location are set but before the first render, so answers scripted
  // here already hold for the tab's first requests.
  prepare?.();
  renderInApp(<PassesTab />);
}

beforeEach(() => {
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
  // Direct fetches fail, so no real time server can set the clock; tests that need server time
  // record it themselves.
  jest.spyOn(globalThis, 'fetch').mockRejectedValue(new Error('No time server'));
});
afterEach(cleanupAsync);

describe('buying', () => {
  test('a refused payment and a failed upload are told, and the photo is added on the pass', async () => {
    await openApp('buy-pass');
    // Three uploads are refused and the fourth gives the id photo-1, under which the photo must be
    // in the cache at the end.
    backend.answer(UPLOAD, refusal(413), refusal(413), refusal(413), { fileId: 'photo-1' });
    await press(
      'pass-buy-now',
      'pass-confirm-validity',
      'pass-capture-photo',
      'pass-confirm-and-pay',
      'payment_page_pay',
      'stand-in-failed',
    );
    await press('payment-retry');
    await pass(2000);
    await press('pass-confirm-and-pay', 'payment_page_pay', 'stand-in-paid');
    await sees('pass-add-photo');
    expect(toasts()).toContain('PassPhotoNotUploadedYet');
    // The payment was tried twice, but just one period may be paid for.
    expect(turn('paidPassPeriods')).toHaveLength(1);
    // The stored payment payload must exist, since toContain throws on a missing value, yet it
    // must not hold the customer's auth token.
    expect(getStringItem('PAYMENT_PAGE_PAYLOAD')).not.toContain(paymentCustomer.clientAuthToken);

    await press('pass-add-photo', 'pass-capture-photo', 'pass-confirm-and-pay');
    await eventually(() => expect(toasts()).toContain('PassPhotoNotUploaded'));
    await press('pass-confirm-and-pay');
    await eventually(() => expect(navigationRef.getCurrentRoute()?.name).toBe('passesTab_homeScreen'));
    expect(getCachedPassPhoto('photo-1')).toBe(btoa('jpeg'));
  });

  test('a pass for tomorrow whose photo never arrived gets it today, so that the first bus accepts it', async () => {
    await openApp('buy-pass');
    backend.answer(UPLOAD, refusal(413));
    await press('pass-buy-now', 'pass-start-day-1', 'pass-confirm-validity', 'pass-capture-photo');
    await press('pass-confirm-and-pay', 'payment_page_pay', 'stand-in-paid', 'prebooked_pass_card_button');
    // Without listed answers the route goes back to the mock backend's own reply, so this upload
    // succeeds.
    backend.answer(UPLOAD);
    await press('pass-add-photo', 'pass-capture-photo', 'pass-confirm-and-pay', 'prebooked_pass_card_button');
    await sees('pass-activate-today');
    expect(await rider.sees('pass-add-photo')).toBe(false);
  });

  test('a renewal keeps the photo on file without the camera, and log-out leaves nothing of the pass', async () => {
    await openApp('my-pass');
    // Clears the calls made while the app opened, so the check below covers the renewal alone.
    permissions.cameraPermission.check.mockClear();
    await sees('pass-photo');
    await press(
      'pass-renew',
      'pass-confirm-validity',
      'pass-confirm-and-pay',
      'payment_page_pay',
      'stand-in-paid',
    );
    await sees('prebooked_pass_card_button');
    // The id of the photo on file goes along with the selection, which is why no upload is
    // expected.
    expect(backend.bodies('POST /multimodal/pass/v2/:id/select')).toMatchObject([
      { startDate: '2027-01-17', passPhotoMediaId: 'sample-portrait' },
    ]);
    expect(backend.calls(UPLOAD)).toEqual([]);
    expect(permissions.cameraPermission.check).not.toHaveBeenCalled();

    const passKeys = () =>
      keyValueStore.getAllKeys().filter(key => /^(PURCHASED_PASSES|pass_photo_)/.test(key));
    // Two keys must be there first, or the empty list after the deletion would prove nothing.
    expect(passKeys()).toHaveLength(2);
    deleteRiderItems();
    expect(passKeys()).toEqual([]);
  });

  test.each(['my-pass', 'buy-pass'])(
    'who has paid for a pass reads that the bank has the money, and until they have read it, which one was declined (%s)',
    async story => {
      const payment = { tag: 'PaymentStatus', refunds: [], status: 'PENDING' };
      const { id, name, amount } = productOf('GOLD');
      // Everything is prepared before the tab renders: the payment is pending at the backend, and
      // the order is already with the bank in the store.
      await openTab(story, () => {
        backend.answer('GET /payment/:id/status', {
          ...payment,
          paymentFulfillmentStatus: 'FulfillmentPending',
        });
        const order = { orderId: 'o1', source: 'passPayment', domainType: PASS_PURCHASE };
        dispatch(orderOpened({ ...order, wish: `pass:${id}\n2026-12-27\n2027-01-26`, amount }));
        dispatch(orderReached('o1', 'withBank'));
      });
      await sees(/^₹1,?000 for your pass are with your bank$/);
      // Not awaited, because it follows the order while the payment is still open; the test goes
      // on to change the answer and move time.
      void followLeftOrder('o1');
      await pass(1000);
      backend.answer('GET /payment/:id/status', {
        ...payment,
        paymentFulfillmentStatus: 'FulfillmentFailed',
      });
      // Three minutes leave room for the next status check to find the failure. The notice must
      // then be gone and the toast must name the pass.
      await pass(3 * 60_000);
      expect(await rider.sees('pass-at-bank')).toBe(false);
      expect(store.getState().session.toastProps).toMatchObject({
        visible: true,
        messageTextKey: 'LeftPaymentFailed',
        messageArgs: [name],
      });
    },
  );

  test('a pass whose price has changed while the rider was elsewhere is offered at the new one', async () => {
    await openApp('buy-pass');
    await sees('pass-buy-now');
    const dearer = passGroups.map(({ passCategory, codes }) => ({
      passCategory,
      passTypes: [],
      passes: codes.map(code => ({ ...productOf(code), amount: 1234 })),
    }));
    // Set after the first list was seen, so the price of 1234 can only come from a fetch made
    // later, when the rider returns to the tab.
    backend.answer('GET /multimodal/pass/availablePasses', dearer);
    navigate('homeTab_homeScreen');
    await pass(3000);
    navigate('passesTab_homeScreen');
    await eventually(() =>
      expect(screen.getAllByTestId(/^pass-option-/)[0]?.props.accessibilityLabel).toContain('1234 rupees'),
    );
  });

  test('a refused camera is asked for again until the system stops asking, and once more after the settings', async () => {
    freshApp();
    const { check, request } = permissions.cameraPermission;
    // Once-values are used up in order. The first request is denied and the second blocked, which
    // makes the two requests expected below; later calls fall back to the default.
    check.mockResolvedValueOnce('denied');
    request.mockClear().mockResolvedValueOnce('denied').mockResolvedValueOnce('blocked');
    renderInApp(<TakePhotoFlow uploadMode purchasedPassId="p" reupload />);
    await sees('camera-blocked');
    await pass(3000);
    expect(request).toHaveBeenCalledTimes(2);
    expect(await rider.sees('pass-capture-photo')).toBe(false);

    const leaveAndReturn = async () => {
      act(putAway);
      await pass(3000);
      act(takeUp);
      await pass(3000);
    };
    // One denied check for each of the two returns. The first return must not ask again, as the
    // rider hasn't been to the settings; after the settings action the third request is made and
    // the camera appears.
    check.mockResolvedValueOnce('denied').mockResolvedValueOnce('denied');
    await leaveAndReturn();
    expect(request).toHaveBeenCalledTimes(2);
    await press('camera-blocked-action');
    await leaveAndReturn();
    expect(request).toHaveBeenCalledTimes(3);
    await sees('pass-capture-photo');
  });
});

describe('holding', () => {
  test('without a network the pass and its photo are in the first render', async () => {
    await openTab('my-pass');
    await sees('pass-photo');
    await cleanupAsync();
    // Empties the API cache, so with the network gone the pass and photo can come only from what
    // is kept outside it.
    dispatch(api.util.resetApiState());
    backend.answer('*', noNetwork);
    renderInApp(<PassesTab />);
    // Queried straight after rendering, without a wait, so a later render can't help.
    expect(screen.queryAllByTestId(/^pass-(photo|qr)$/)).toHaveLength(2);
  });

  test('a running pass stays valid on a phone whose clock is two months ahead, and its code holds the real time', async () => {
    await openTab('my-pass');
    await sees('pass-photo');
    await cleanupAsync();
    // Both are taken before the clock jumps: the list for the scripted answer, the time for the
    // server clock.
    const [held, realTime] = [getCachedPurchasedPasses()?.data ?? [], Date.now()];
    jest.setSystemTime(realTime + 60 * DAY_MS);
    recordServerClock(new Date(realTime).toUTCString());
    backend.answer('*', noNetwork);
    // Comes after the answer for all routes, so the list alone still gets through.
    backend.answer(LIST, held);
    renderInApp(<PassesTab />);
    await sees('pass-qr');
    await pass(5000);
    // The phone's clock is 60 days on, in late February, so December 26 can come only from the
    // recorded server time.
    expect(screen.getByTestId('pass-clock')).toHaveTextContent(/^Dec 26/);
    expect(await rider.sees('pass-photo')).toBe(true);
    // Makes server and phone time agree again, so the difference of 60 days isn't carried into
    // later tests.
    recordServerClock(new Date().toUTCString());
  });

  test('a list that fails is not taken for having no pass', async () => {
    await openTab('my-pass', () => backend.answer(LIST, refusal(400)));
    await sees('state-failed');
    backend.answer(LIST);
    await press('state-failed-action');
    await sees('pass-qr');
  });

  // Each row gives the outcome, its preparation and whether the pass counts as activated. A
  // missing network still activates it; a refusal doesn't. The request is the same in all three.
  test.each([
    ['taken', () => {}, true],
    ['stored for later', () => backend.answer(VERIFY, noNetwork), true],
    ['refused', () => turn('setSwitch', 'passVerificationIsRefused', true), false],
  ])('an automatic activation that is %s', async (_, prepare, isActivated) => {
    await openTab('my-pass', prepare);
    expect(await rider.sees('pass-activated', 8000)).toBe(isActivated);
    expect(backend.bodies(VERIFY)[0]).toEqual({
      vehicleNumber: '',
      currentLat: 12.9,
      currentLon: 77.6,
      autoActivated: true,
    });
  });

  test('a bus entered where the network ends stays through every fresh list, and the backend hears of it', async () => {
    await openTab('my-pass');
    // The automatic activation must be through before the network goes, so that the bus is the
    // only showing left waiting.
    await sees('pass-activated');
    backend.answer(VERIFY, noNetwork);
    const body = { vehicleNumber: 'L1413', currentLat: 12.9, currentLon: 77.6, autoActivated: false };
    await settled(verifyPass({ purchasedPassId: 'mock-pass-GOLD', body }, 3000));
    // This list comes from a backend that hasn't heard of the bus, so the ticket survives only if
    // the app keeps its own record of it.
    await settled(refreshPasses());
    await sees('activated-ticket');
    backend.answer(VERIFY);
    await pass(60_000);
    // Exactly two entries, in this order: the automatic activation and then the bus, which was
    // delivered late but not twice.
    expect(turn('passVerifications')).toEqual(['', 'L1413']);
    expect(await rider.sees('activated-ticket')).toBe(true);
  });

  test('a pass on another phone shows no code and no renewal until it is moved', async () => {
    await openTab('pass-elsewhere');
    await press('pass-renew');
    expect(toasts()).toEqual(['YourPassIsLinkedToAnotherDeviceYouCanSwitchToThisDeviceAllowedOnlyOnce']);
    expect(await rider.sees('pass-qr')).toBe(false);
    await press('pass-switch-device', 'pass-switch-confirm');
    await sees('pass-qr');
  });

  test('a pass that has moved here isn’t told to have stayed, though the answer was lost', async () => {
    await openTab('pass-elsewhere');
    // The backend carries out the move and just its answer is lost, so the polled list has to show
    // that the pass is here.
    turn('failNext', 'POST /multimodal/pass/switchDeviceId', 'answerLost');
    await press('pass-switch-device', 'pass-switch-confirm');
    await sees('pass-qr');
    expect(toasts()).toEqual([]);
  });

  test('the polling after a move gives up after ten fetches', async () => {
    await openTab('pass-elsewhere');
    await press('pass-switch-device');
    await pass(2000);
    // Drops the fetches made while the tab opened, so the polling is counted alone.
    backend.forgetSent();
    backend.answer(LIST, refusal(400));
    await press('pass-switch-confirm');
    // Ten fetches have nine waits of three seconds between them, 27 seconds in all, so 45 would be
    // enough for an eleventh to show up.
    await pass(45_000);
    expect(backend.calls(LIST)).toHaveLength(10);
  });

  test.each([undefined, 'answerLost'])('an upcoming pass is activated today (%s)', async fault => {
    await openTab('other-passes');
    turn('failNext', 'POST /multimodal/pass/activateToday/:passNumber', fault);
    await sees('tourist-pass');
    await press('prebooked_pass_card_button', 'pass-activate-today');
    await sees('pass-qr');
    // Matching an array also compares its length: one request must do, even when its answer was
    // lost.
    expect(backend.sent('POST /multimodal/pass/activateToday/:number')).toMatchObject([
      { query: { date: '2026-12-26' } },
    ]);
    expect(toasts()).toEqual([]);
  });

  test('routes that were not saved stay in their rows, and only complete ones are sent', async () => {
    await startStory('my-pass');
    const SAVE = 'POST /multimodal/pass/set/prefSrcAndDest/:id/';
    backend.answer(SAVE, refusal(400), { result: 'Success' });
    const { result } = renderHookInApp(() => useSetPreferredRoute({ purchasedPassId: 'p' }));
    const stop = (name: string) => ({ name }) as TransportStation;
    // All edits fall into one render, which works because each updater builds on the rows left by
    // the one before. The second row gets no destination and stays incomplete.
    act(() => {
      result.current.updateSource(0, stop('A'));
      result.current.updateDestination(0, stop('B'));
      result.current.addRoute();
      result.current.updateSource(1, stop('C'));
    });
    // The first save is refused: no toast, hasFailed is true and both rows remain. The second
    // succeeds: one toast, hasFailed is false, and the rows are still two.
    for (const saves of [0, 1]) {
      act(() => void result.current.handleSubmit());
      await pass(1000);
      expect([toasts().length, result.current.hasFailed, result.current.routes.length]).toEqual([
        saves,
        !saves,
        2,
      ]);
    }
    expect(backend.bodies(SAVE)[1]).toEqual({ prefSrc: 'A', prefDest: 'B' });
  });

  test('the history asks for the chosen statuses from the start', async () => {
    await startStory('my-pass');
    renderInApp(<PassHistoryFlow />);
    await press('pass-filter-refund');
    await pass(2000);
    // Looks at the last request, made after the filter was pressed. It is for the first page, and
    // no offset is expected in its query.
    expect(backend.sent('GET /multimodal/pass/transactions').at(-1)?.query).toEqual({
      limit: '10',
      status: 'RefundPending,RefundInitiated,Refunded,RefundFailed',
    });
  });
});
