/*
 * Holds the versions of the legal documents and whether the rider has accepted them. The list
 * route groups the stored versions by document type and adds the page's address, while accepting
 * marks one version by its id. Publishing appends a version that is not yet accepted and makes the
 * app's cached list stale.
 */
import { policiesApi } from '@/app/endpoints/policies';
import { dispatch } from '@/app/store/store';
import { mockClock } from '../mock-clock';
import { createRoute, refused } from '../mock-routes';
import { storedRecord } from '../stored-record';
import { addressOf } from './asset-address';

export const legalPages = {
  TERMS_OF_SERVICE: addressOf(require('./assets/terms.html')),
  PRIVACY_POLICY: addressOf(require('./assets/privacy.html')),
};

const legal = storedRecord('legal', {
  versions: [
    { id: 'terms-1', policyType: 'TERMS_OF_SERVICE', createdAt: '2025-03-22T08:00:00Z', accepted: true },
    { id: 'privacy-1', policyType: 'PRIVACY_POLICY', createdAt: '2025-06-11T08:00:00Z', accepted: true },
  ],
});

export function publishNewTerms() {
  const { versions } = legal.get();
  // The list only grows, so its length gives an unused id: with the two initial entries the first
  // new one is terms-2. Its version number is counted within its type, here also 2.
  const terms = {
    id: `terms-${versions.length}`,
    policyType: 'TERMS_OF_SERVICE',
    createdAt: mockClock.iso(),
    accepted: false,
  };
  legal.set({ versions: [...versions, terms] });
  // Without this the app could go on showing its cached list, which lacks the new terms.
  dispatch(policiesApi.util.invalidateTags(['PolicyList']));
}

export const legalRoutes = [
  createRoute('GET', '/policy/list', () => ({
    groups: Object.entries(legalPages).map(([policyType, url]) => ({
      policyType,
      entries: legal
        .get()
        .versions.filter(version => version.policyType === policyType)
        .map((version, index) => ({ ...version, url, version: index + 1, isMandatory: true })),
    })),
  })),
  createRoute('POST', '/policy/accept', ({ body: { policyDocId } }) => {
    const { versions } = legal.get();
    if (!versions.some(({ id }) => id === policyDocId))
      return refused(400, 'POLICY_NOT_FOUND', 'There is no such document');
    legal.set({
      versions: versions.map(each => (each.id === policyDocId ? { ...each, accepted: true } : each)),
    });
    return { result: 'Success' };
  }),
];
