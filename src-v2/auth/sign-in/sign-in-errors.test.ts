/*
 * Checks which words a failed request for a code leads to, from network errors to known and
 * unknown backend codes. The code "constructor" makes sure that a name every object inherits isn't
 * taken for a known error.
 */
import { explainSendError } from './sign-in-errors';

test.each([
  [{ status: 'FETCH_ERROR' }, { textKey: 'UnableToConnectCheckInternetTryAgain' }],
  [
    { status: 429, data: { errorCode: 'HITS_LIMIT_EXCEED' } },
    'OTP generation attempts have exceeded the limit',
  ],
  [{ status: 401, data: { errorCode: 'UNAUTHORIZED', errorMessage: 'x' } }, 'Something went wrong - 101'],
  [{ status: 400, data: { errorCode: 'constructor' } }, 'Something went wrong, please try again'],
  [{ status: 400, data: { errorMessage: 'Not in your city' } }, 'Not in your city'],
  [{ status: 400, data: { errorCode: 'PERSON_BLOCKED' } }, { textKey: 'AccountBlocked' }],
])('when no code is sent for %j, the rider reads %j', (error, told) =>
  expect(explainSendError(error)).toEqual(typeof told === 'string' ? { text: told } : told),
);
