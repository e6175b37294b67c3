/*
 * Answers the app's calls about bus passes, from the offer to the purchase, photo, activation and
 * use on a bus. Selecting a pass adds an unpaid period and opens an order; the pass appears in the
 * list only after that order is paid and the handler here has marked the period. Routes that name
 * a held pass go through one wrapper that looks it up first. Moving passes to this phone is a
 * countdown shared by the device switch and the list, so it finishes only when the list is fetched
 * again.
 */
import { IST_OFFSET_MS } from '@/app/time/india-time';
import { istMidnightOf } from '@/transit/passes/pass-dates';
import { receiveUpload } from '../files/files-mock';
import { mockUploads } from '../files/mock-uploads';
import { mockClock } from '../mock-clock';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';
import { createMockOrder, onOrderPaid } from '../payments/mock-orders';
import { storedRecord } from '../stored-record';
import { known } from '../transit/network/network';
import { notFound } from '../transit/routes/world-route';
import { routeOfBus } from '../transit/service/vehicles';
import { loadNetwork } from '../transit/world';
import {
  addPeriod,
  type HeldPass,
  heldPasses,
  type Period,
  paidTransactionsOf,
  passAnswer,
  passIdOf,
  passNumberOf,
  pastTransactions,
} from './held-passes';
import { passesOnSale, passGroups, passTypeOf, productOf } from './passes-on-sale';

const FETCHES_UNTIL_MOVED = 3;
const SUCCESS = { result: 'Success' };

export const passIsElsewhere = mockSwitch('passIsElsewhere', 'The passes are on another phone');
export const verificationIsRefused = mockSwitch('passVerificationIsRefused', 'Activating a pass is refused');

const move = storedRecord('pass_move', { fetchesLeft: 0 });

/** The portrait that stories put on a pass. */
export const SAMPLE_PHOTO_ID = 'sample-portrait';

/**
 * `entityId` is the period id that `select` put into the order. Only the matching period changes,
 * and paying the same order again would leave it as it is.
 */
const paid = onOrderPaid('passes', ({ entityId }) => {
  for (const pass of heldPasses.all()) {
    heldPasses.save({
      ...pass,
      periods: pass.periods.map(period => (period.id === entityId ? { ...period, isPaid: true } : period)),
    });
  }
});

/**
 * After `switchDevice` sets 3, the first two fetches still show the passes on the other phone. The
 * third finds 1 left and turns the switch off before the answers are built, so it already shows
 * them here.
 */
function listPasses() {
  const { fetchesLeft } = move.get();
  if (fetchesLeft > 0) move.set({ fetchesLeft: fetchesLeft - 1 });
  if (fetchesLeft === 1) passIsElsewhere.set(false);
  return heldPasses.all().flatMap(pass => passAnswer(pass, passIsElsewhere.get()) ?? []);
}

function select({ params, body }: MockRequest) {
  const product = passesOnSale.find(({ id }) => id === params.passId);
  // A bare date is parsed as midnight UTC, and taking off the offset makes it midnight in India:
  // 10 March becomes 18:30 UTC on 9 March. An unreadable date gives NaN and is refused below.
  const startsAt = Date.parse(String(body.startDate)) - IST_OFFSET_MS;
  if (!product || Number.isNaN(startsAt) || !body.imeiNumber)
    return refused(400, 'INVALID_REQUEST', 'No such pass, day or device');
  // Added before payment, so an abandoned order leaves an unpaid period that no list shows.
  // `mediaId` is passed only when a photo was sent; a renewal without one keeps the earlier photo.
  const period = addPeriod(
    product.code,
    startsAt,
    typeof body.passPhotoMediaId === 'string' ? { mediaId: body.passPhotoMediaId } : {},
  );
  // The currency is set here because an order otherwise takes that of the edition.
  return {
    purchasedPassId: passIdOf(product.code),
    paymentOrder: createMockOrder(product.amount, paid, { entityId: period.id, currency: 'INR' }),
  };
}

/** A route about the pass that its path names. */
const withPass = (answerFor: (pass: HeldPass, request: MockRequest) => unknown) => (request: MockRequest) => {
  // The handler runs only for a pass the rider holds, so it needs no check of its own.
  const pass = heldPasses.get(request.params.purchasedPassId);
  return pass ? answerFor(pass, request) : notFound('pass');
};

async function uploadPhoto({ code }: HeldPass, { body, query }: MockRequest) {
  const upload = await receiveUpload(body.file);
  // A refused upload is handed on as the answer, and the pass keeps its old photo.
  if ('error' in upload) return upload;
  // Read anew: the pass may have been paid while the file came.
  const pass = known(heldPasses.get(passIdOf(code)));
  // Only a request marked `reupload` adds 1 to the changes.
  heldPasses.save({
    ...pass,
    mediaId: upload.filePath,
    photoChanges: pass.photoChanges + Number(query.has('reupload')),
  });
  return { fileId: upload.filePath };
}

/**
 * The sample portrait is imported only when it is asked for. Other ids are looked up among the
 * uploads.
 */
const photo = async ({ params: { mediaId = '' } }: MockRequest) =>
  mediaId === SAMPLE_PHOTO_ID
    ? (await import('./sample-portrait.json')).default.base64
    : ((await mockUploads.read(mediaId)) ?? notFound('photo'));

/** The buses on which passes were shown, in turn; empty for a pass that was only activated. */
export const passVerifications = storedRecord('pass_verifications', { buses: [] as string[] });

/** Without a bus, the pass is only activated. */
async function verify(pass: HeldPass, { body }: MockRequest) {
  const bus = String(body.vehicleNumber);
  // Both refusals come before anything is saved, so a refused attempt changes neither the pass nor
  // the list of buses. An unknown bus is reported even while the switch refuses all activations.
  if (bus && !routeOfBus(await loadNetwork(), bus))
    return refused(400, 'INVALID_VEHICLE_NUMBER', 'No bus has this number');
  if (verificationIsRefused.get())
    return refused(400, 'PASS_VERIFICATION_FAILED', 'This pass is not valid here');
  heldPasses.save({ ...pass, verifiedOn: bus });
  passVerifications.set({ buses: [...passVerifications.get().buses, bus] });
  return SUCCESS;
}

/**
 * Moves an upcoming pass to today. Only the current period is looked at, so a pass that is running
 * is refused even if it has a renewal ahead.
 */
function activateToday({ params }: MockRequest) {
  const pass = heldPasses.all().find(({ code }) => passNumberOf(code) === params.passNumber);
  const upcoming = pass && passAnswer(pass, false);
  if (!pass || upcoming?.status !== 'PreBooked')
    return refused(400, 'INVALID_REQUEST', 'No upcoming pass of that number');
  // The pass answer carries no period id, so the period is found again by its start.
  const started = (period: Period) =>
    period.startsAt === Date.parse(upcoming.startDate)
      ? { ...period, startsAt: istMidnightOf(mockClock.now()) }
      : period;
  heldPasses.save({ ...pass, periods: pass.periods.map(started) });
  return SUCCESS;
}

/**
 * Without a status, purchases of every status are returned. Filtering comes before slicing, so
 * `offset` counts within the filtered list; a missing offset means 0, and a missing or zero limit
 * means 10.
 */
function transactions({ query }: MockRequest) {
  const [statuses, offset] = [query.get('status')?.split(','), Number(query.get('offset'))];
  return [...heldPasses.all().flatMap(paidTransactionsOf), ...pastTransactions()]
    .filter(({ status }) => statuses?.includes(status) ?? true)
    .sort((a, b) => b.createdAt.localeCompare(a.createdAt))
    .slice(offset, offset + (Number(query.get('limit')) || 10));
}

function switchDevice() {
  // This only starts the countdown; `listPasses` does the move.
  move.set({ fetchesLeft: FETCHES_UNTIL_MOVED });
  return SUCCESS;
}

/**
 * Records that routes were chosen, not which ones.
 */
function setRoutes(pass: HeldPass) {
  heldPasses.save({ ...pass, hasRoutes: true });
  return SUCCESS;
}

/**
 * Each group reports a single pass type, taken from its first code, so the codes of a group have
 * to share one.
 */
export const passRoutes = [
  createRoute('GET', '/multimodal/pass/availablePasses', () =>
    passGroups.map(({ passCategory, codes }) => ({
      passCategory,
      passTypes: codes.slice(0, 1).map(passTypeOf),
      passes: codes.map(productOf),
    })),
  ),
  createRoute('GET', '/multimodal/pass/list', listPasses),
  createRoute('GET', '/multimodal/pass/transactions', transactions),
  createRoute('GET', '/multimodal/pass/photo/:mediaId', photo),
  createRoute('POST', '/multimodal/pass/v2/:passId/select', select),
  createRoute('POST', '/multimodal/pass/switchDeviceId', switchDevice),
  createRoute('POST', '/multimodal/pass/activateToday/:passNumber', activateToday),
  createRoute('POST', '/multimodal/pass/:purchasedPassId/uploadProfilePicture', withPass(uploadPhoto)),
  createRoute('POST', '/multimodal/pass/:purchasedPassId/verify', withPass(verify)),
  createRoute('POST', '/multimodal/pass/set/prefSrcAndDest/:purchasedPassId', withPass(setRoutes)),
];
