import { Image } from '@/design/pictures/Image';
import { HERO_HEIGHT } from '../sheet/home-layout';

/** The edition's picture on the sheet's edge. The map shows through above its roofs. */
export const HeroBanner = () => (
  <Image aria-hidden image="drusk_hero_banner" style={{ width: '100%', height: HERO_HEIGHT }} />
);
