/*
 * Gives the panel two buttons that bring up notices on the home screen. One writes a remote value
 * for the launch video, the other changes the rider's profile; neither goes through a route.
 */
import { setRemoteValue } from '@/config/remote/set-remote-value';
import { everyCity } from '@/config/remote-defaults/cities';
import { button } from '../panel-controls';
import { addressOf } from '../profile/asset-address';
import { changeProfile } from '../profile/change-profile';

const WARNED_FROM_PERCENT = 30;

/** Raises the rider's share of cancelled rides to where the app warns. */
const cancelOften = () => changeProfile({ cancellationRate: WARNED_FROM_PERCENT });

/** Shows the launch video, as if operators had just switched it on. */
export function showLaunchVideo() {
  // The time in the id makes each press a new video, not one already seen under the same id.
  const appLaunchVideoPopupConfig = {
    id: `tour-${Date.now()}`,
    enabled: true,
    showOnLaunch: true,
    frequency: 'always',
    title: 'More than rides',
    descriptionText: 'Buses, metro and boats: see what is near you.',
    buttonText: 'See all services',
    hideHeaderIcons: true,
    videoUrl: addressOf(require('../content/media/dawn.mp4')),
    onButtonPress: {
      actionName: 'navigateToScreen',
      actionData: { navigator: 'mainTab', screen: 'servicesTab_homeScreen' },
    },
  };
  // The flags are set as JSON text, unlike the objects that the demo settings hold.
  setRemoteValue('new_feature_flags', JSON.stringify(everyCity({ appLaunchVideoPopupConfig })));
}

export const noticeButtons = [
  button('Show the launch video', showLaunchVideo),
  button('The rider has cancelled many rides', cancelOften),
];
