/*
 * Shows the rider's offers as a one-line pager that moves on by itself, with a button that opens
 * the details of the offers in a modal. One index ties the parts together: the timer advances it,
 * the pager reports a swipe into it, and the dots read it. The pager is cut to a few slides, but
 * the modal gets the whole list of offers that aren't hidden. Without such offers nothing is
 * drawn.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import type { OfferRespAPIEntity } from '@/api/entities/money/offers';
import { LineIcon } from '@/design/icons/LineIcon';
import { AnimatedModal } from '@/design/modal/AnimatedModal';
import { PaginationDots } from '@/design/pager/PaginationDots';
import { SlidePager } from '@/design/pager/SlidePager';
import { useAutoAdvance } from '@/design/pager/use-auto-advance';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { homeOfferTexts as texts } from './offer-texts';
import { useHomeOffers } from './use-home-offers';

/**
 * Time each slide stays before useAutoAdvance moves on, in milliseconds.
 */
const SLIDE_MS = 5000;
/** More can't be told apart by their dots. */
const MOST_SLIDES = 5;
/**
 * Shared by the pager's frame and each slide inside it. They must stay equal, or the centred title
 * would be cut off or sit off the middle.
 */
const HEIGHT = 48;
/**
 * Caps the scrolling list, not the modal: the heading above stays in place while longer terms
 * scroll beneath it.
 */
const MOST_TERMS_HEIGHT = 360;

/**
 * Uses `||`, so an empty title falls through as a missing one does. An offer with title "" and
 * description "20% off" is called "20% off"; with neither, its code stands in. The slides and the
 * modal share this, so an offer has the same name in both.
 */
const titleOf = ({ offerTitle, offerDescription, offerCode }: OfferRespAPIEntity) =>
  offerTitle || offerDescription || offerCode;

/** One slide of the banner. */
const OfferTitle = ({ title }: { title: string }) => (
  <View style={{ height: HEIGHT, justifyContent: 'center' }}>
    <Text
      textWithoutTranslation={title}
      type="subhead-1"
      tone="accentText"
      numberOfLines={1}
      accessibilityRole="text"
      accessibilityLabel={title}
    />
  </View>
);

/**
 * Lists each offer with its name and code, and adds the description and terms where they aren't
 * empty. Rows are keyed by offerId, so the ids have to be distinct within the list.
 */
function OfferTerms({ offers }: { offers: readonly OfferRespAPIEntity[] }) {
  const theme = useTheme();
  return (
    <View style={theme.style('self-stretch px-5 pt-5 pb-8 gap-4')}>
      <View style={theme.style('flex-row items-center gap-3')}>
        <LineIcon name="info" size={22} />
        <Text textKey={texts.YourOffers} type="title-3" accessibilityRole="header" />
      </View>
      <ScrollView style={{ maxHeight: MOST_TERMS_HEIGHT }} contentContainerStyle={theme.style('gap-5')}>
        {offers.map(offer => (
          <View key={offer.offerId} style={theme.style('gap-1')}>
            <Text textWithoutTranslation={titleOf(offer)} type="subhead-1" />
            {!!offer.offerDescription && (
              <Text textWithoutTranslation={offer.offerDescription} type="body-1" tone="muted" />
            )}
            <Text textKey={texts.OfferCodeLine} args={[offer.offerCode]} type="callout-2" />
            {!!offer.offerTnc && (
              <Text textWithoutTranslation={offer.offerTnc} type="body-subtext" tone="muted" />
            )}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/** The rider's offers in one line, one after another. */
export function HomeOffersBanner() {
  const theme = useTheme();
  const t = useTranslate();
  // Hidden offers are dropped before slicing, so they take up no slide. With seven offers of which
  // one is hidden, six remain: five become slides, and the modal lists all six.
  const offers = useHomeOffers().offers.filter(({ isHidden }) => !isHidden);
  const slides = offers.slice(0, MOST_SLIDES);
  // The slide count is passed in so that the index can be kept to the slides there are. The hooks
  // here have to stay above the early return below, since React needs the same hooks in the same
  // order on each render, also when the offers arrive later.
  const [index, setIndex] = useAutoAdvance(slides.length, SLIDE_MS);
  // The modal lives inside the banner, so it goes as well if the last visible offer disappears
  // while it is open.
  const [isOpen, setIsOpen] = useState(false);
  if (slides.length === 0) return null;
  return (
    <View testID="home_offers_banner" style={theme.style('px-5 pt-5 gap-2')}>
      <View style={theme.style('flex-row items-center rounded-2xl bg-accentSoft ps-4')}>
        <View style={{ flex: 1, height: HEIGHT }}>
          <SlidePager
            index={index}
            onIndexChange={setIndex}
            slides={slides.map(offer => <OfferTitle key={offer.offerId} title={titleOf(offer)} />)}
          />
        </View>
        <Pressable
          testID="home_offers_info"
          eventName="home_offers_info"
          accessibilityRole="button"
          accessibilityLabel={t(texts.AboutYourOffers)}
          onPress={() => setIsOpen(true)}
          style={theme.style('w-12 h-12 items-center justify-center')}
        >
          <LineIcon name="info" size={20} color={theme.accentText} />
        </Pressable>
      </View>
      {slides.length > 1 && <PaginationDots count={slides.length} index={index} />}
      <AnimatedModal visible={isOpen} setVisible={setIsOpen} allowCloseOnBackdropPress showCloseButton>
        <OfferTerms offers={offers} />
      </AnimatedModal>
    </View>
  );
}
