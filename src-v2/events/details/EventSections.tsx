/*
 * Holds the lower sections of a place's page, each built on Section, which gives them a common
 * title and spacing and can report where it was laid out. About and Venue pass that offset up
 * under a section name, and the page uses it for its jump buttons. Sections with nothing to show
 * return null, so they leave no empty heading behind. Presses go up through callbacks, and nothing
 * here holds state.
 */
import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import type { TicketPlace } from '@/api/entities/transit/ticket-places';
import { Button } from '@/design/button/Button';
import { RoundButton } from '@/design/button/RoundButton';
import { LineIcon } from '@/design/icons/LineIcon';
import { Image } from '@/design/pictures/Image';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { type AnyTextKey, useTranslate } from '@/i18n/translate';
import { eventsTexts as texts } from '../events-texts';
import { RideToPlaceButton } from '../RideToPlaceButton';

interface SectionProps {
  titleKey?: AnyTextKey;
  /**
   * Gets the section's y within its parent at each layout, so it may be called again when content
   * above changes height. Without it no layout handler is set.
   */
  onPosition?(y: number): void;
  children: ReactNode;
}

export function Section({ titleKey, onPosition, children }: SectionProps) {
  const theme = useTheme();
  return (
    <View
      style={theme.style('gap-3 px-4')}
      onLayout={onPosition && (event => onPosition(event.nativeEvent.layout.y))}
    >
      {titleKey && <Text textKey={titleKey} type="subhead-700" accessibilityRole="header" />}
      {children}
    </View>
  );
}

/**
 * One row with an icon, a title and an optional description. The text takes up the free width,
 * which pushes any children, such as a button, to the far end. Title and description are shown as
 * given, without translation.
 */
function Fact({
  icon,
  title,
  description,
  children,
}: {
  icon: ReactNode;
  title: string;
  description?: string;
  children?: ReactNode;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style('flex-row items-center gap-3')}>
      <View style={theme.style('w-11 h-11 items-center justify-center rounded-2xl bg-fill')}>{icon}</View>
      <View style={theme.style('flex-1')}>
        <Text textWithoutTranslation={title} type="body-1" />
        {!!description && <Text textWithoutTranslation={description} type="body-4" tone="muted" />}
      </View>
      {children}
    </View>
  );
}

interface PlacedProps {
  event: TicketPlace;
  /** Called with the section's place in the page. */
  onPosition(section: 'About' | 'Direction', y: number): void;
}

export function AboutAndFacts({ event: { description, metadata = [] }, onPosition }: PlacedProps) {
  // These two entries have their own spots: ticketDay in the card's timing line, gateOpenTime
  // under the page's title. A place with the entries ticketDay, Parking and gateOpenTime lists
  // only Parking here.
  const facts = metadata.filter(({ key }) => key !== 'ticketDay' && key !== 'gateOpenTime');
  // With neither text nor facts there is no section, and no offset is reported for About.
  if (!description && facts.length === 0) return null;
  // Facts without a description appear under no heading. The key of an entry is both its title and
  // its React key, so it should be unique within a place.
  return (
    <Section titleKey={description ? texts.About : undefined} onPosition={y => onPosition('About', y)}>
      {!!description && <Text textWithoutTranslation={description} type="body-2" tone="muted" />}
      {facts.map(({ key, value, icon }) => (
        <Fact
          key={key}
          title={key}
          description={value}
          icon={
            icon ? (
              <Image aria-hidden image={icon} style={{ width: 22, height: 22 }} />
            ) : (
              <LineIcon name="info" size={20} />
            )
          }
        />
      ))}
    </Section>
  );
}

export function Venue({ event, onPosition, onDirections }: PlacedProps & { onDirections(): void }) {
  const t = useTranslate();
  // The round directions button needs both coordinates, and a 0 counts as missing. The ride button
  // is drawn in either case and receives the coordinates as they are.
  return (
    <Section titleKey={texts.Venue} onPosition={y => onPosition('Direction', y)}>
      <Fact icon={<LineIcon name="pin" size={20} />} title={event.name} description={event.venue}>
        {!!event.lat && !!event.lon && (
          <RoundButton
            testID="venue-directions"
            eventName="0195b813-eeed-4aad-bad8-763f5638bdf2"
            accessibilityLabel={t(texts.DirectionsToVenueLabel)}
            onPress={onDirections}
          >
            <LineIcon name="navigation" size={20} />
          </RoundButton>
        )}
      </Fact>
      <RideToPlaceButton type="secondary" placeName={event.name} lat={event.lat} lon={event.lon} />
    </Section>
  );
}

export function ExploreAroundYou({
  places,
  onBook,
}: {
  /**
   * Already sorted and cut by the caller; the order here is the order on screen, and the index in
   * the test ids and click events counts from 0 in that order.
   */
  places: readonly TicketPlace[];
  /**
   * Despite the button's text this doesn't book at once: EventDetailsUI turns it into OPEN_PLACE,
   * which opens that place's own page.
   */
  onBook(place: TicketPlace): void;
}) {
  const theme = useTheme();
  const t = useTranslate();
  if (places.length === 0) return null;
  // The negative margin cancels the section's side padding, so cards scroll to the edge of the
  // screen, while the same padding inside the row keeps the first card in line with the title.
  return (
    <Section titleKey={texts.Explorearoundyou}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={theme.style('-mx-4')}
        contentContainerStyle={theme.style('gap-3 px-4')}
      >
        {places.map((place, index) => (
          <View key={place.id} style={theme.style('w-44 rounded-2xl border border-line overflow-hidden')}>
            <Image
              aria-hidden
              image={place.iconUrl}
              resizeMode="cover"
              style={{ width: '100%', height: 96 }}
            />
            <View style={theme.style('gap-2 p-3')}>
              <Text textWithoutTranslation={place.name} type="body-1" numberOfLines={1} />
              <Button
                type="secondary"
                size="md"
                textKey={texts.Book}
                testID={`nearby-place-${index}`}
                eventName="nearby_places_click"
                eventProps={{ index }}
                accessibilityLabel={t(texts.BookTicketsFor, [place.name])}
                onPress={() => onBook(place)}
              />
            </View>
          </View>
        ))}
      </ScrollView>
    </Section>
  );
}
