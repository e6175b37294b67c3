/*
 * Puts together the account part of the mock backend: legal documents, business email, deletion of
 * the account and the settings the demo starts with. The routes and the panel's buttons act on the
 * same records, so what a button changes shows in the next answer to the app. The review switch
 * takes another way and writes a remote config value instead. Stories either open the profile or
 * just set the rider's state.
 */
import { safeJsonParse } from '@/app/log/safe-json-parse';
import { navigate } from '@/app/routes/navigate';
import { store } from '@/app/store/store';
import { configManager } from '@/config/remote/config-manager';
import { deepNestedMerge } from '@/config/remote/deep-merge';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { selectAppConfig } from '@/config/selectors';
import type { MockFeature } from '../mock-feature';
import { mockRider } from '../mock-rider';
import { createRoute, refused } from '../mock-routes';
import { button, readout, switchFor } from '../panel-controls';
import { businessEmailRoutes, expireMailLink, openMailLink } from './business-email';
import { demoIcons } from './demo-icons';
import { legalPages, legalRoutes, publishNewTerms } from './legal';
import { notificationPreference } from './preferences';

/** Merges its value into the demo's settings, since a value set by hand replaces all of them. */
const reviewPrePrompt = switchFor({
  name: 'showReviewPrePrompt',
  label: 'Ask before the store’s review',
  hint: 'After four or five stars for a ride',
  // Read from the resolved config in the store, so the switch shows the value in effect, whichever
  // source it came from.
  get: () => selectAppConfig(store.getState()).flowConfig.showReviewPrePrompt,
  set(showReviewPrePrompt) {
    // The base is the provider's default config rather than the value last set by hand, so
    // switching back and forth does not pile up earlier changes.
    const demo = safeJsonParse(String(configManager.provider.defaultConfig.app_system_config), {});
    const changed = deepNestedMerge({}, demo, {
      default: { default: { flowConfig: { showReviewPrePrompt } } },
    });
    setRemoteValue('app_system_config', showReviewPrePrompt ? JSON.stringify(changed) : '');
  },
});

/** Whoever signs in next is a new rider. */
const deletion = createRoute('POST', '/deleted/person', ({ body }) => {
  // Checked before anything is forgotten, so a request with a missing or empty reason leaves the
  // rider as it was.
  if (!body.reason) return refused(400, 'INVALID_REQUEST', 'A reason is needed');
  mockRider.forget();
  notificationPreference.forget();
  return { result: 'Success' };
});

/**
 * Undefined until a choice with categories has been saved. The panel then says that all are sent,
 * which keeps "not chosen" apart from an empty choice.
 */
const savedCategories = () => notificationPreference.get().saved?.enabledCategories as string[] | undefined;
const openProfile = () => navigate('profileTab_homeScreen');

export const profileMock: MockFeature = {
  routes: [...legalRoutes, ...businessEmailRoutes, deletion],
  demoSettings: {
    editions: {
      default: {
        preLoginLegalPolicies: [
          { policyType: 'TERMS_OF_SERVICE', titleKey: 'TermsOfUse', url: legalPages.TERMS_OF_SERVICE },
          { policyType: 'PRIVACY_POLICY', titleKey: 'PrivacyPolicy', url: legalPages.PRIVACY_POLICY },
        ],
      },
    },
    remoteValues: { app_icon_config: { catalog: demoIcons } },
  },
  panel: {
    subject: 'Account',
    sections: {
      'Business e-mail': [
        button('Click the link in the mail', openMailLink),
        button('Let the verification expire', expireMailLink),
      ],
      'Legal documents': [button('Publish new terms', publishNewTerms)],
      'Notifications that the backend sends': [
        readout(() => savedCategories() ?? ['All: the rider has not chosen']),
      ],
      Review: [reviewPrePrompt],
    },
  },
  stories: [
    { id: 'profile', title: 'The profile and its menu', open: openProfile },
    {
      id: 'business-offer',
      title: 'Home offers a business profile',
      // Home itself shows the offer, so the story names no screen to open and just makes the rider
      // one who has taken a ride.
      prepare: () => mockRider.update({ hasTakenRide: true }),
    },
    {
      id: 'profile-amsterdam',
      title: 'Settings in Amsterdam',
      edition: 'corvane',
      city: 'amsterdam',
      open: openProfile,
    },
  ],
  controls: { openMailLink, expireMailLink, publishNewTerms, savedCategories },
};
