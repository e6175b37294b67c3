import type { ReactNode } from 'react';
import { View } from 'react-native';
import { lazyHelper, lazyPart } from '@/app/routes/lazy-screen';
import { tailwind } from '@/design/styling/utility-classes';
import { HidingBoundary } from '../content/section/SectionSlot';
import { GreetingHeader } from '../sheet/GreetingHeader';
import { AboveSearch } from './AboveSearch';
import { selectHomeCard, useHomeCard } from './home-card-slice';

const HomeCardSource = lazyHelper(
  'The offers for the home screen were not loaded:',
  async () => (await import('./HomeCardSource')).HomeCardSource,
);
const loadBody = () => import('./HomeCardBody');
const HomeCardBody = lazyPart(async () => (await loadBody()).HomeCardBody);
const HomeCardGround = lazyPart(async () => {
  // Waits for the card's text: its colours alone would look like a mistake.
  await loadBody();
  return (await import('./HomeCardGround')).HomeCardGround;
});

interface HomeAdvertisementCardProps {
  recenterLocation(): void;
  /** The card reaches the sheet's edges. */
  ownsSheetTop?: boolean;
  /** The way into the search, which is there with and without a card and never waits for one. */
  children: ReactNode;
}

/** Puts the offer, reward or advertisement of the day around its children. */
export function HomeAdvertisementCard({
  recenterLocation,
  ownsSheetTop = false,
  children,
}: HomeAdvertisementCardProps) {
  const card = useHomeCard(selectHomeCard);
  return (
    <View style={{ paddingBottom: 12 }}>
      <HomeCardSource />
      {card && <HomeCardGround colors={card.bgGradientColors} ownsSheetTop={ownsSheetTop} />}
      <HidingBoundary name="HOME_CARD">
        <AboveSearch
          plain={
            <View style={tailwind.style('pb-1')}>
              <GreetingHeader />
            </View>
          }
          card={place =>
            card ? (
              <HomeCardBody
                card={card}
                ownsSheetTop={ownsSheetTop}
                recenterLocation={recenterLocation}
                {...place}
              />
            ) : (
              place.whileLoading
            )
          }
        />
      </HidingBoundary>
      {children}
    </View>
  );
}
