import { decodeAPISuccess } from '@/api/entities/api-success';
import { answer } from '@/app/http/answer';
import { api } from '@/app/http/api';
import { dispatch } from '@/app/store/store';
import { signOutForGood } from '@/auth/session/sign-out-for-good';
import { showToast } from '@/design/toast/show-toast';
import { leavingTexts } from './leaving-texts';

const { deletedPersonPost } = api.injectEndpoints({
  endpoints: build => ({
    deletedPersonPost: build.mutation({
      query: ({ body }: { body: { reason: string } }) => ({ url: '/deleted/person?', method: 'POST', body }),
      transformResponse: answer(decodeAPISuccess),
    }),
  }),
}).endpoints;

/** Rejects, and leaves the rider signed in, unless the backend has taken the request. */
export async function deleteAccount(reason: string, onDeleted: () => void) {
  await dispatch(deletedPersonPost.initiate({ body: { reason } })).unwrap();
  onDeleted();
  await signOutForGood();
  showToast(leavingTexts.AccountDeleted, { tone: 'success' });
}
