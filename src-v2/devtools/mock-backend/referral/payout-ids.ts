/*
 * Checks and stores the UPI ID that receives referral earnings. Two routes apply the same test but
 * report it differently: one answers with a flag, the other refuses the request. Saving writes to
 * the rider's record, from which the payout history reads it.
 */
import { mockRider } from '../mock-rider';
import { createRoute, type MockRequest, refused } from '../mock-routes';
import { mockSwitch } from '../panel-controls';

/** "name@bank". Nobody has an id that begins with "wrong". */
const isPayable = (vpa: string) => /^(?!wrong)[\w.-]+@[a-z]+$/i.test(vpa);

export const payoutIdIsNotSaved = mockSwitch('payoutIdIsNotSaved', 'The next UPI ID can’t be saved');

function verifyForReferral({ query }: MockRequest) {
  // A missing ID becomes an empty text, which fails the test because the pattern needs a character
  // before the "@".
  const vpa = query.get('vpa') ?? '';
  return { isValid: isPayable(vpa), vpa: vpa.toLowerCase() };
}

const verifyForOffers = ({ query }: MockRequest) =>
  isPayable(query.get('vpa') ?? '')
    ? { result: 'Success' }
    : refused(400, 'INVALID_VPA', 'This UPI ID does not exist');

function save({ body }: MockRequest) {
  // Comes before the update, so a refused save keeps the previous ID.
  if (payoutIdIsNotSaved.take()) return refused(500, 'INTERNAL_ERROR', 'The UPI ID was not saved');
  mockRider.update({ payoutVpa: body.vpa });
  return { result: 'Success' };
}

export const payoutIdRoutes = [
  createRoute('GET', '/referral/verifyVpa', verifyForReferral),
  createRoute('POST', '/payment/verifyVpa', verifyForOffers),
  createRoute('POST', '/payoutVpa/upsert', save),
];
