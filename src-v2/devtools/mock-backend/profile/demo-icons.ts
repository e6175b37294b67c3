import { addressOf } from './asset-address';

/** Three of the icons that the main edition's Android package carries. */
export const demoIcons = [
  { key: 'default', label: 'Classic', preview: addressOf(require('./assets/classic.png')) },
  { key: 'vr_prod_logo', label: 'Night', preview: addressOf(require('./assets/night.png')) },
  { key: 'vr_diwali', label: 'Festival', preview: addressOf(require('./assets/festival.png')) },
];
