/*
 * Runs the hook that accepts legal documents against a fake backend, which remembers what was
 * accepted and notes each request in order. Three kinds of start are compared: one without the
 * right app name, one with a failing document, and later ones after the failure is gone.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { setBaseUrl } from '@/app/http/base-url';
import { replaceExchange } from '@/app/http/exchange';
import { sessionActions } from '@/app/session/session-slice';
import { getBoolItem } from '@/app/storage/storage';
import { store } from '@/app/store/store';
import { useAutoAcceptLegalPolicies } from './use-auto-accept-legal-policies';

const wrapper = ({ children }: { children?: ReactNode }) => createElement(Provider, { store, children });
/**
 * Unmounts at once, so the test also shows that the accepting goes on without the component.
 */
const start = () => renderHook(useAutoAcceptLegalPolicies, { wrapper }).unmount();

const accepted = new Set(['terms-1']);
const sent: string[] = [];
let isBroken = true;

jest.useFakeTimers();
setBaseUrl('https://backend.test');
replaceExchange(async request => {
  const { policyDocId } = JSON.parse((await request.text()) || '{}');
  // A request without a document id counts as the one for the list.
  sent.push(policyDocId ?? 'list');
  if (isBroken && policyDocId === 'privacy-1') return new Response('{}', { status: 500 });
  if (policyDocId) accepted.add(policyDocId);
  const entries = ['terms-1', 'terms-2', 'privacy-1'].map(id => ({ id, accepted: accepted.has(id) }));
  // The entry without an id and the group without entries check that gaps in the reply are passed
  // over.
  const list = { groups: [{ entries: entries.slice(0, 2) }, { entries: [{}, ...entries.slice(2)] }, {}] };
  return new Response(JSON.stringify(policyDocId ? { result: 'Success' } : list));
});

test('open documents are accepted once, in editions that want it; a failure is made good at the next start', async () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation(() => {});
  start();
  expect(sent).toEqual([]);

  store.dispatch(sessionActions.setAppName('corvane'));
  start();
  await waitFor(() => expect(warn).toHaveBeenCalled());
  // terms-1 is left out because it was accepted beforehand.
  expect(sent).toEqual(['list', 'terms-2', 'privacy-1']);
  expect(getBoolItem('LEGAL_AUTO_ACCEPT_DONE')).toBeFalsy();

  isBroken = false;
  // Emptied in place, as the fake backend keeps pushing to this same array.
  sent.length = 0;
  start();
  await waitFor(() => expect(getBoolItem('LEGAL_AUTO_ACCEPT_DONE')).toBe(true));
  start();
  // terms-2 isn't sent again, and the last start adds no request because the flag is set.
  expect(sent).toEqual(['list', 'privacy-1']);
});
