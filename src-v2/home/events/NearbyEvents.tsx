/*
 * Shows the configured events as a row of cards on a coloured band, with optional art above and
 * below. For each card, pressOfEvent says whether it opens a link or leads to a ride, and that
 * answer becomes the card's handler.
 */
import { useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { logger } from '@/app/log/logger';
import { useAppSelector } from '@/app/store/hooks';
import type { NearbyEvent } from '@/config/remote-defaults/screens/home-sections';
import { selectNearbyEvents } from '@/config/selectors';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { Image } from '@/design/pictures/Image';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { useGoToPlace } from '@/places/suggestions/use-go-to-place';
import { openOutside } from '@/platform/links/incoming-links';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { EventListItem } from './EventListItem';
import { pressOfEvent } from './event-press';

/**
 * The curve's control point lies as far above the top edge as its ends lie below it. The middle
 * therefore comes to 30/4 - 30/2 + 30/4 = 0: the cap fills both corners and thins out to nothing
 * at the centre.
 */
const CAP_HEIGHT = 30;
const ART_HEIGHT = 100;

/** The sheet above the section ends in a curve. */
const CurvedCap = ({ width }: { width: number }) => (
  <Svg width={width} height={CAP_HEIGHT} style={{ position: 'absolute' }}>
    <Path
      d={`M0 ${CAP_HEIGHT}Q${width / 2} ${-CAP_HEIGHT} ${width} ${CAP_HEIGHT}V0H0Z`}
      fill={useTheme().surface}
    />
  </Svg>
);

/** What is on in the city. A press opens the event's page or prepares a ride there. */
export function NearbyEvents() {
  const { width } = useWindowDimensions();
  const { eventsCell, topTitle, topLottieUrl, bottomImageUrl, backgroundColor } =
    useAppSelector(selectNearbyEvents);
  const { goTo } = useGoToPlace();
  // Has to stay below the hooks, which must run in the same order on every render.
  if (eventsCell.length === 0) return null;

  const handlerOf = (event: NearbyEvent) => {
    // Worked out while rendering, not on the press, because the card must know beforehand whether
    // it can be pressed at all.
    const press = pressOfEvent(event);
    if (!press) return undefined;
    return () => {
      if ('ridesTo' in press) return goTo(press.ridesTo, 'home_nearby_event');
      // A page that fails to open is only logged; the rider stays on the home.
      openOutside(press.opens).catch(error => logger.error('The event’s page did not open:', error));
    };
  };
  // The clipping matters for the picture at the bottom: at one and a half times the width and
  // centred, it loses 100 on either side of a window of 400. Without the animation, the title gets
  // extra padding to clear the cap. Cards are keyed by title, so titles must differ.
  return (
    <View testID="home_nearby_events" style={{ backgroundColor, marginTop: 24, overflow: 'hidden' }}>
      <CurvedCap width={width} />
      {!!topLottieUrl && (
        <LottieWithFallback name={topLottieUrl} autoPlay loop style={{ width: '100%', height: ART_HEIGHT }} />
      )}
      <Text
        textWithoutTranslation={topTitle}
        type="callout-2"
        accessibilityRole="header"
        style={[
          tailwind.style('text-center px-5', !topLottieUrl && 'pt-9'),
          !!backgroundColor && { color: readableOn(backgroundColor) },
        ]}
      />
      <View style={tailwind.style('-mt-2 pb-5')}>
        <SidewaysSection>
          {eventsCell.map(event => (
            <EventListItem key={event.title} {...event} onPress={handlerOf(event)} />
          ))}
        </SidewaysSection>
      </View>
      {!!bottomImageUrl && (
        <View aria-hidden style={{ alignItems: 'center' }}>
          <Image image={bottomImageUrl} resizeMode="cover" style={{ width: width * 1.5, height: 120 }} />
        </View>
      )}
    </View>
  );
}
