/*
 * Checks that the in-app UPI banner appears on the home and on the journey page when the remote
 * configuration names that screen. Each case starts the multimodal story, sets the configuration
 * and a destination, and only then renders the page.
 */
import { cleanupAsync } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { sessionActions } from '@/app/session/session-slice';
import { dispatch } from '@/app/store/store';
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { startStory } from '@/testing/fresh-app';
import { renderInApp } from '@/testing/render';
import { rider } from '@/testing/rider';
import { JourneyDetail } from '@/transit/planning/JourneyDetail';
import { HomeScreenUI } from './HomeScreenUI';

afterEach(cleanupAsync);

/**
 * Stored as the searched stop in both cases, before the page is rendered.
 */
const toWhitefield = {
  title: 'Whitefield',
  lat: 12.9698,
  lng: 77.75,
  serviceable: true,
  addressComponents: { title: 'Whitefield' },
};

test.each<[string, ReactElement]>([
  ['home', <HomeScreenUI key="home" onAction={jest.fn()} />],
  ['journey_info', <JourneyDetail key="journey" />],
])(
  'in an edition for all ways of travelling, UPI is offered on "%s" where the operator names it',
  async (screen, page) => {
    await startStory('multimodal-home');
    // Names only the screen under test, so a banner can't be owed to the other screen's entry.
    const uiConfig = { enableInAppUpiBanner: true, inAppUpiBannerScreens: [screen] };
    setRemoteValue('app_system_config', JSON.stringify({ pallenRombu: { default: { uiConfig } } }));
    dispatch(sessionActions.reorderAllSearchedStops([toWhitefield]));
    renderInApp(page);
    expect(await rider.sees('in-app-upi-banner', 30_000)).toBe(true);
  },
);
