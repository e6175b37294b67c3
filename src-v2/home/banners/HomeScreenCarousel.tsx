import { useAppSelector } from '@/app/store/hooks';
import { selectCityConfig } from '@/config/selectors';
import { CarouselClassic } from './CarouselClassic';

/** The city's banners on the home screen. */
export const HomeScreenCarousel = () => (
  <CarouselClassic config={useAppSelector(state => selectCityConfig(state, 'carousel_banner_config'))} />
);
