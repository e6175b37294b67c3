/*
 * Lays out the words and picture of one promotion as a single pressable row. From the card it is
 * given it derives one text colour, an optional code line and whether a picture column is needed,
 * and the layout follows from those three. It paints no background itself, so the text is readable
 * only over the colours of the same card, which HomeCardGround draws. The row's size goes back to
 * the parent through onLayout.
 */
import { type LayoutChangeEvent, View } from 'react-native';
import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { LottieWithFallback } from '@/design/animations/LottieWithFallback';
import { PictureOrFallback } from '@/design/pictures/PictureOrFallback';
import { Pressable } from '@/design/press/pressables';
import { tailwind } from '@/design/styling/utility-classes';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { readableOn } from '@/design/tokens/readable-on';
import { useOpenHomeSearch } from '../search-bar/use-open-home-search';
import { PromoCardGreeting } from './PromoCardGreeting';
import { type HomePromoCard, toPromoCodeLine } from './promo-card';

/**
 * Goes with the 66% the text takes when there is a picture: together 96%, so the two columns keep
 * a gap between them.
 */
const PICTURE_SHARE = '30%';

/**
 * The picture is a square in the layout, while the animation is positioned absolutely and hangs 12
 * over the end and bottom edges, so it adds no height to the card. With both addresses set, the
 * animation lies over the picture. An absent picture is an empty string, which `!!` turns into
 * false, because React Native can't render a bare string in a View.
 */
function Picture({ imageUrl, lottieUrl }: HomePromoCard) {
  return (
    <View aria-hidden style={[tailwind.style('self-end items-end justify-end'), { width: PICTURE_SHARE }]}>
      {!!imageUrl && (
        <PictureOrFallback url={imageUrl} style={{ width: '100%', aspectRatio: 1 }}>
          {null}
        </PictureOrFallback>
      )}
      {lottieUrl && (
        <LottieWithFallback
          name={lottieUrl}
          autoPlay
          loop
          style={{ position: 'absolute', end: -12, bottom: -12, width: 140, height: 140 }}
        />
      )}
    </View>
  );
}

interface HomeCardBodyProps {
  card: HomePromoCard;
  ownsSheetTop: boolean;
  recenterLocation(): void;
  onLayout(event: LayoutChangeEvent): void;
}

/** What the card says, over the search bar. Where the edition wants it, a press begins a search. */
export function HomeCardBody({ card, ownsSheetTop, recenterLocation, onLayout }: HomeCardBodyProps) {
  const { accentSoft } = useTheme();
  // When off, the press is disabled and the button role goes too, so a screen reader doesn't
  // announce an action that isn't there.
  const opensSearch = useAppSelector(state => selectAppConfig(state).uiConfig.homePromoCardOpensSearch);
  const open = useOpenHomeSearch({ recenterLocation, source: 'home_promo_card' });
  const { header, title, subtitle, subtitleInfo } = card;
  // An empty textColor falls through to a colour readable on the gradient's first stop. With no
  // gradient it is matched to accentSoft, the same colour HomeCardGround falls back to; change
  // both together.
  const color = { color: card.textColor || readableOn(card.bgGradientColors[0] ?? accentSoft) };
  // "Use code: CITY20" becomes the label "Use code:" and a dashed box with CITY20. A subtitle of
  // another form gives undefined and is shown as a plain line.
  const codeLine = toPromoCodeLine(subtitle);
  const hasPicture = !!(card.imageUrl || card.lottieUrl);
  return (
    <Pressable
      testID="home_promo_card"
      eventName="home_promo_card"
      accessibilityRole={opensSearch ? 'button' : undefined}
      disabled={!opensSearch}
      onLayout={onLayout}
      onPress={open}
      style={tailwind.style('flex-row justify-between px-6 pb-3', ownsSheetTop ? 'pt-2' : 'pt-4')}
    >
      <View style={[tailwind.style('gap-0.5'), { width: hasPicture ? '66%' : '100%' }]}>
        <PromoCardGreeting textColor={color.color} />
        {!!header && <Text textWithoutTranslation={header} type="body-1" style={color} />}
        {!!title && <Text textWithoutTranslation={title} type="title-3" style={color} />}
        {codeLine ? (
          <View style={tailwind.style('flex-row items-center gap-2 pt-1')}>
            <Text textWithoutTranslation={codeLine.label} type="body-1" style={color} />
            <View
              style={[
                tailwind.style('px-2 py-0.5 rounded-md border border-dashed'),
                { borderColor: color.color },
              ]}
            >
              <Text textWithoutTranslation={codeLine.code} type="callout-2" style={color} />
            </View>
          </View>
        ) : (
          !!subtitle && <Text textWithoutTranslation={subtitle} type="body-1" style={color} />
        )}
        {!!subtitleInfo && <Text textWithoutTranslation={subtitleInfo} type="body-subtext" style={color} />}
      </View>
      {hasPicture && <Picture {...card} />}
    </Pressable>
  );
}
