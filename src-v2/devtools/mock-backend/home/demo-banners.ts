/*
 * Builds the home screen's carousel, with the same four banners for every city. Each banner pairs
 * a picture with an `onClick` whose `actionName` picks what a tap does and whose `actionData`
 * carries what that action needs. The two sheets get their whole content this way, from
 * `promotion` and `invitation`. Everything is built inside functions, so picture addresses are
 * worked out at each call and not when the module loads.
 */
import { everyCity } from '@/config/remote-defaults/cities';
import type { CarouselBannerConfig } from '@/config/remote-defaults/screens/home-sections';
import type { Promotion } from '@/home/promotion/PromotionalModal';
import { AIRPORT } from '../city/mock-places';
import { addressOf } from '../profile/asset-address';

/**
 * Spread beside `modalRef` in the banner's `actionData`, so a field of that name here would
 * replace the sheet's own. The discount is told twice, as a quarter in the subtitle and as 25% on
 * the picture: change both together.
 */
const promotion = (): Promotion => ({
  title: 'Festival week',
  subtitle: 'A quarter off every ride until Sunday',
  imageUrl: addressOf(require('../content/media/festival.jpg')),
  imageTitle: '25% off',
  offerText: 'On up to five rides',
  couponCode: 'FESTIVE25',
  terms: [
    'Enter the code before you book.',
    'It saves at most ₹80 on a ride.',
    'It can’t be joined with other offers.',
  ],
  termsUrl: 'https://www.rombu.example/festival-terms',
  buttonText: 'Got it',
});

/**
 * Spread beside `modalRef` as the promotion is, but for the other sheet. The order of `steps` is
 * the order of the story they tell, from sending the code to the coupon.
 */
const invitation = () => ({
  title: 'Ride with friends',
  buttonText: 'Invite friends',
  imageUrl: addressOf(require('./banners/friends.jpg')),
  steps: [
    { type: 'dot', text: 'Send your code to a friend' },
    { type: 'dot', text: 'They take a first ride' },
    { type: 'gift', text: 'Both of you get a coupon' },
  ],
  onButtonPress: { type: 'openUrl', url: 'https://www.rombu.example/invite' },
});

// The pictures are made by scripts/make-banner-pictures.mjs.
/** A banner of each kind: a promotion's sheet, a ride, an offer's sheet and a screen of the app. */
export const demoBanners = () =>
  everyCity<CarouselBannerConfig>({
    maxHeight: 170,
    carouselItems: [
      {
        imageUrl: addressOf(require('./banners/festival.jpg')),
        onClick: { actionName: 'openModal', actionData: { modalRef: 'carouselModalRef', ...promotion() } },
      },
      {
        imageUrl: addressOf(require('./banners/airport.jpg')),
        onClick: {
          actionName: 'destination',
          actionData: { lat: AIRPORT.lat, lon: AIRPORT.lon, name: AIRPORT.name, address: AIRPORT.area },
        },
      },
      {
        imageUrl: addressOf(require('./banners/friends.jpg')),
        onClick: { actionName: 'openUlvoModal', actionData: { modalRef: 'ulvoModalRef', ...invitation() } },
      },
      {
        imageUrl: addressOf(require('./banners/boating.jpg')),
        onClick: { actionName: 'openBoating' },
      },
    ],
  });
