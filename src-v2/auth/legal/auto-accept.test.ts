import { waitFor } from '@testing-library/react-native';
import { sessionActions } from '@/app/session/session-slice';
import { getBoolItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import type { Sent } from '@/testing/backend';
import { backend, refusal } from '@/testing/backend';
import { freshApp } from '@/testing/fresh-app';
import { renderHookInApp } from '@/testing/render';
import { useAutoAcceptLegalPolicies } from './use-auto-accept-legal-policies';

const start = () => renderHookInApp(useAutoAcceptLegalPolicies).unmount();

const accepted = new Set(['terms-1']);
const sent = () => backend.bodies().map(body => body?.policyDocId ?? 'list');
let isBroken = true;

function answer({ body }: Sent) {
  const policyDocId = body?.policyDocId;
  if (isBroken && policyDocId === 'privacy-1') return refusal(500);
  if (policyDocId) accepted.add(policyDocId);
  const entries = ['terms-1', 'terms-2', 'privacy-1'].map(id => ({ id, accepted: accepted.has(id) }));
  const list = { groups: [{ entries: entries.slice(0, 2) }, { entries: [{}, ...entries.slice(2)] }, {}] };
  return policyDocId ? { result: 'Success' } : list;
}

test('open documents are accepted once, in editions that want it; a failure is made good at the next start', async () => {
  freshApp();
  backend.answer('*', answer);
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  start();
  expect(sent()).toEqual([]);

  store.dispatch(sessionActions.setAppName('corvane'));
  start();
  await waitFor(() => expect(warn).toHaveBeenCalled());
  expect(sent()).toEqual(['list', 'terms-2', 'privacy-1']);
  expect(getBoolItem('LEGAL_AUTO_ACCEPT_DONE')).toBeFalsy();

  isBroken = false;
  backend.forgetSent();
  start();
  await waitFor(() => expect(getBoolItem('LEGAL_AUTO_ACCEPT_DONE')).toBe(true));
  start();
  expect(sent()).toEqual(['list', 'privacy-1']);
});
