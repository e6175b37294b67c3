/*
 * Fetches the policy list afresh, picks the entries that aren't accepted yet and posts an
 * acceptance for each that has an id. The hook starts this from an effect, when the app config
 * asks for it and the stored flag isn't set.
 */
import { useEffect } from 'react';
import { quietly } from '@/app/async/quietly';
import { policiesApi } from '@/app/endpoints/policies';
import { answerOf } from '@/app/http/answer-of';
import { getBoolItem, setBoolItem } from '@/app/storage/storage';
import { useAppSelector } from '@/app/store/hooks';
import { dispatch } from '@/app/store/store';
import { selectAppConfig } from '@/config/selectors';

const { policyListGet, policyAcceptPost } = policiesApi.endpoints;

async function acceptAll() {
  const request = dispatch(policyListGet.initiate({}, { forceRefetch: true }));
  const { groups = [] } = await answerOf(request);
  const open = groups.flatMap(({ entries = [] }) => entries).filter(({ accepted }) => !accepted);
  // An entry without an id gives an empty array, which flatMap drops, so nothing is posted for it.
  const calls = open.flatMap(({ id }) =>
    id ? dispatch(policyAcceptPost.initiate({ body: { policyDocId: id } })).unwrap() : [],
  );
  await Promise.all(calls);
}

/** In editions that want it so, signing in accepts the legal documents, once for each sign-in. */
export function useAutoAcceptLegalPolicies() {
  const isWanted = useAppSelector(state => selectAppConfig(state).flowConfig.autoAcceptLegalPolicies);
  useEffect(() => {
    if (!isWanted || getBoolItem('LEGAL_AUTO_ACCEPT_DONE')) return;
    // Set before the requests go out, so that another mount in the meantime doesn't start a second
    // run.
    setBoolItem('LEGAL_AUTO_ACCEPT_DONE', true);
    void quietly('The legal documents were not accepted:', acceptAll);
  }, [isWanted]);
}
