/*
 * Checks the automatic acceptance of legal documents against a backend that remembers what was
 * accepted and refuses one document.
 */
import { waitFor } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { store } from '@/app/store/store';
import type { Sent } from '@/testing/backend';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { useAutoAcceptLegalPolicies } from './use-auto-accept-legal-policies';

/**
 * Unmounts at once, so the requests have to carry on without the component that started them.
 */
const start = () => renderHookInApp(useAutoAcceptLegalPolicies).unmount();

const accepted = new Set(['terms-1']);
/**
 * Turns the requests into a readable list: the id of an accepted document, or "list" where the
 * body names none.
 */
const sent = () => backend.bodies().map(body => body?.policyDocId ?? 'list');

function answer({ body }: Sent) {
  const policyDocId = body?.policyDocId;
  if (policyDocId === 'privacy-1') return refusal(500);
  if (policyDocId) accepted.add(policyDocId);
  const entries = ['terms-1', 'terms-2', 'privacy-1'].map(id => ({ id, accepted: accepted.has(id) }));
  // Includes an entry without an id and a group without entries, which must be passed over.
  const list = { groups: [{ entries: entries.slice(0, 2) }, { entries: [{}, ...entries.slice(2)] }, {}] };
  return policyDocId ? { result: 'Success' } : list;
}

test('open documents are accepted once for each sign-in, in editions that want it, whatever comes of it', async () => {
  freshApp();
  backend.answer('*', answer);
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  start();
  expect(sent()).toEqual([]);

  store.dispatch(sessionActions.setAppName('corvane'));
  start();
  await waitFor(() => expect(warn).toHaveBeenCalled());
  expect(sent()).toEqual(['list', 'terms-2', 'privacy-1']);
  // A second start sends nothing more, even though privacy-1 was refused.
  start();
  expect(sent()).toHaveLength(3);
});
