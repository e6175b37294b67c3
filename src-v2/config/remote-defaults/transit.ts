import { DEFAULT_ASSET_DOMAIN } from '../build-addresses';
import { everyCity } from './cities';

const placeholderPicture = (name: string) => `https://${DEFAULT_ASSET_DOMAIN}/${name}`;

const reasons = [
  'start Your journey without booking a ticket up front',
  'Book metro after your first mile get sorted',
  'Book anytime before starting the metro leg tracking',
  'Stay updated with live status',
];

/** The sheet that offers to start a journey without tickets. Its lines show as written, in every language. */
export const defaultSkipAndStartJourneyConfig = everyCity({
  text: reasons.map((text, i) => ({ text, iconUrl: placeholderPicture(`bangalore_icon${i + 1}.png`) })),
  illustration_url: placeholderPicture('bangalore_illustration.png'),
  information_button_url: placeholderPicture('bangalore-info-button-url'),
});
