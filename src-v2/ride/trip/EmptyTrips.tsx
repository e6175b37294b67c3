/*
 * Draws the trips tab when there is no ride on it. Whatever the parent passes as children stands
 * above a placeholder with two ways on: one starts a new search and leads to the home tab, the
 * other opens the past rides.
 */
import type { ReactNode } from 'react';
import { navigate } from '@/app/routes/navigate';
import { VIDEO_ASSETS } from '@/config/video-assets';
import { DrawnImage } from '@/design/pictures/PictureFrame';
import { Screen } from '@/design/screen/Screen';
import { StateView } from '@/design/screen/StateView';
import { ClipOrDrawing } from '@/design/video/ClipOrDrawing';
import { startSearch } from '@/places/search/start/start-search';

/**
 * Both steps are needed: startSearch is told which tab the search came from, and navigate then
 * takes the rider off that tab.
 */
const bookARide = () => {
  startSearch({ source: 'live_tab_empty', originTab: 'liveTab_homeScreen' });
  navigate('homeTab_homeScreen');
};

/**
 * The trips tab between two rides. First stands what the rider may begin, such as the
 * journey that they have a ticket for.
 */
export const EmptyTrips = ({ children }: { children?: ReactNode }) => (
  <Screen isTab titleKey="LiveTab" background="page">
    {children}
    <StateView
      picture={
        <ClipOrDrawing
          uri={VIDEO_ASSETS.LIVE_JOURNEY_PLACEHOLDER.videoUrl}
          drawing={<DrawnImage name="sedan" style={{ width: 196, height: 120 }} />}
        />
      }
      titleKey="NoTripNow"
      descriptionKey="NoTripNowDescription"
      action={{ textKey: 'BookARide', testID: 'book-a-ride', onPress: bookARide }}
      otherAction={{
        textKey: 'SeePastRides',
        testID: 'past-rides',
        onPress: () => navigate('myRidesScreen'),
      }}
    />
  </Screen>
);
