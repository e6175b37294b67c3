/*
 * Shows the fare of one ride option as a sheet with a heading, a card of rows and notes, and a
 * closing button. The main component reshapes the fare entries, decides whether night applies, and
 * gathers lines from three sources: its own notes, the config and the estimate. The one night flag
 * then goes to each part, which picks its colours by it. The card splits the gathered lines into
 * priced rows and notes.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Svg, { Line } from 'react-native-svg';
import { useAppSelector } from '@/app/store/hooks';
import { twoDigits } from '@/app/time/date-texts';
import { selectAppConfig } from '@/config/selectors';
import { Button } from '@/design/button/Button';
import { useSafeAreaInsets } from '@/design/layout/use-safe-area-insets';
import { ShownSheet } from '@/design/sheet/ShownSheet';
import { CurrencyText } from '@/design/text/CurrencyText';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { defineTexts } from '@/i18n/define-texts';
import { formateTimeString } from '@/i18n/formats/times';
import { useTranslate } from '@/i18n/translate';
import { screenReader } from '@/platform/screen-reader/screen-reader';
import type { PricingItem } from '../search/pricing/pricing-item';
import { type EstimateTerms, getEstimatesFares, isAtNight } from './estimate-lines';
import { coveredBy } from './fare-line';
import { type FareItem, type FareLine, nightWindowOf, noteLine } from './fare-lines';
import { SunOrMoon } from './SunOrMoon';

const texts = defineTexts({
  RateCardWithServiceTier: '{0} rate card',
  PriceListWithServiceTier: '{0} price list',
  FareInclusionsWithServiceTier: 'What the {0} fare includes',
  NightCharges: 'Night charges {0}',
  DaytimeCharges: 'Daytime charges {0}',
  Totalfaremaychangeifthereisachangeinroute: 'The total fare may change if the route changes.',
  Totalfaremaychangeifthereisachangeindistanceandtime: 'The total fare may change with distance and time.',
  TollParkingExtra: 'Tolls and parking are extra.',
  ParkingExtra: 'Parking is extra.',
  TollExtra: 'Tolls are extra.',
  RateCardOpened: 'Rate Card Opened',
  Gotit: 'Got it',
});

const CLOSE_ID = 'c8ad495f-19ee-4bd7-ae22-e2ec513e0243';
/**
 * Fixed colours rather than theme ones, so the night look is the same in whichever theme is
 * active.
 */
const NIGHT = { sheet: '#4A484D', card: '#58565B', line: 'rgba(255, 255, 255, 0.2)' };

/**
 * The visible keys are left out because the component reads them from the config itself. The other
 * estimate terms come from the caller and travel on as one bundle.
 */
interface RateCardProps extends Omit<EstimateTerms, 'rateCardVisibleKeys'> {
  serviceTier: string;
  fareItems: PricingItem['fareBreakup'];
  isIntercityOrRental?: boolean;
  onClose(): void;
}

/** What may still be paid on the way, out of town or by the hour: what the fare has no line for. */
function extraNotes(fareItems: RateCardProps['fareItems']) {
  // A charge that already has a line in the fare needs no warning. With only tolls covered the
  // note is that parking is extra, with only parking covered that tolls are extra, with neither
  // the joint note, and with both there is none.
  const covered = coveredBy(fareItems);
  const [hasToll, hasParking] = [covered.includes('TOLL_CHARGES'), covered.includes('PARKING_CHARGE')];
  if (hasToll) return hasParking ? [] : [texts.ParkingExtra];
  return [hasParking ? texts.TollExtra : texts.TollParkingExtra];
}

/** "(9:00 PM - 6:00 AM)", in whole hours. */
function hoursText(from: number, to: number, timeFormat: string) {
  // A negative bound gives no text at all, not even the brackets.
  if (from < 0 || to < 0) return '';
  // The bounds are seconds since midnight: 75600 / 3600 = 21 becomes "21:00" before it is
  // formatted. Minutes are dropped, so 20700 (5.75 hours) becomes "05:00".
  const hour = (seconds: number) =>
    formateTimeString(`${twoDigits(Math.floor(seconds / 3600))}:00`, timeFormat);
  return `(${hour(from)} - ${hour(to)})`;
}

interface PartProps {
  isNight: boolean;
}

function HeaderView({ serviceTier, items, isNight }: PartProps & { serviceTier: string; items: FareItem[] }) {
  const theme = useTheme();
  const { uiConfig, flowConfig } = useAppSelector(selectAppConfig);
  const titles = { normal: texts.RateCardWithServiceTier, price: texts.PriceListWithServiceTier };
  // Only "normal" and "price" have a title here. For another configured value the lookup finds
  // none, and the heading falls back to the text about what the fare includes.
  const titleKey = titles[uiConfig.rateCardConfig.rateCardTitle as keyof typeof titles];
  const { start, end } = nightWindowOf(items);
  // The day is the rest of the night window, so its bounds are swapped: a night from 22:00 to 5:00
  // makes a day from 5:00 to 22:00.
  const [from, to] = isNight ? [start, end] : [end, start];
  // Compared with undefined rather than tested for truth, because 0 is midnight and a valid bound.
  const hasWindow = from !== undefined && to !== undefined;
  // The sun or moon is placed absolutely over the corner and takes no touches. The minimum height
  // and the padding at the end keep room for it, and are needed only when there is a window to
  // show.
  return (
    <View style={theme.style('gap-1 px-1 justify-center', hasWindow && 'min-h-16 pe-20')}>
      {hasWindow && (
        <View aria-hidden pointerEvents="none" style={{ position: 'absolute', top: -16, end: -16 }}>
          <SunOrMoon isNight={isNight} />
        </View>
      )}
      <Text
        textKey={titleKey ?? texts.FareInclusionsWithServiceTier}
        args={[serviceTier]}
        type="title-3"
        tone={isNight ? 'onInverse' : 'text'}
        accessibilityRole="header"
      />
      {hasWindow && (
        <Text
          textKey={isNight ? texts.NightCharges : texts.DaytimeCharges}
          args={[hoursText(from, to, flowConfig.defaultTimeFormate)]}
          type="body-4"
          tone={isNight ? 'onInverse' : 'muted'}
        />
      )}
    </View>
  );
}

/**
 * Grouped as one accessible element, so a screen reader reads the amount together with its name.
 * The name takes the remaining width and wraps instead of pushing the amount out.
 */
function FareItemView({ line, isNight }: PartProps & { line: FareLine }) {
  const theme = useTheme();
  const color = isNight ? theme.onInverse : theme.text;
  return (
    <View accessible style={theme.style('flex-row justify-between gap-4')}>
      <Text textWithoutTranslation={line.key} type="body-2" style={{ color, flex: 1 }} />
      <CurrencyText text={line.amountText} textType="callout-1" textStyle={{ color }} />
    </View>
  );
}

/** Drawn, so that the dashes are as long on every host. */
const DashLineView = ({ color }: { color: string }) => (
  <Svg width="100%" height={1}>
    <Line x1={0} x2="100%" y1={0.5} y2={0.5} stroke={color} strokeDasharray="6 8" />
  </Svg>
);

const DescriptionView = ({ note, isNight }: PartProps & { note: string }) => (
  <Text textWithoutTranslation={note} type="body-4" tone={isNight ? 'onInverse' : 'muted'} />
);

function GoItView({ isNight, onPress }: PartProps & { onPress(): void }) {
  const theme = useTheme();
  // By day this is false, and spreading false adds no props, so the button keeps its default
  // colours.
  const nightLook = isNight && { bgColor: theme.surface, textColor: theme.text };
  return <Button textKey={texts.Gotit} testID={CLOSE_ID} onPress={onPress} {...nightLook} />;
}

function BodyView({ lines, isNight }: PartProps & { lines: readonly FareLine[] }) {
  const theme = useTheme();
  const borderColor = isNight ? NIGHT.line : theme.line;
  // One line can yield a row, a note or both: a key makes it a row, an extra detail adds a note
  // below. A line with neither shows nothing.
  const rows = lines.filter(({ key }) => key);
  const notes = lines.map(({ extraDetail }) => extraDetail).filter(note => note);
  // The dashes separate rows from notes, so they are left out when there are no rows. The title is
  // part of a row's key to keep apart rows that share a name.
  return (
    <View
      style={[
        theme.style('gap-3 p-4 rounded-2xl border'),
        { backgroundColor: isNight ? NIGHT.card : theme.surface, borderColor },
      ]}
    >
      {rows.map(line => (
        <FareItemView key={line.title + line.key} line={line} isNight={isNight} />
      ))}
      {rows.length > 0 && <DashLineView color={borderColor} />}
      {notes.map(note => (
        <DescriptionView key={note} note={note} isNight={isNight} />
      ))}
    </View>
  );
}

/** The sheet that explains the fare of one ride option. It is open for as long as it is rendered. */
export function RateCard({ serviceTier, fareItems, isIntercityOrRental, onClose, ...terms }: RateCardProps) {
  const t = useTranslate();
  const theme = useTheme();
  const { bottom } = useSafeAreaInsets();
  const { extraFareDetail, rateCardConfig } = useAppSelector(selectAppConfig).uiConfig;
  // Tells screen reader users that the sheet has opened. It runs on mount, and again only if the
  // translate function changes.
  useEffect(() => screenReader.announce(t(texts.RateCardOpened)), [t]);

  // The helpers for night and estimate read these field names, so the entries are renamed for
  // them. The notes about extras take the original entries instead.
  const items = fareItems.map(entry => ({
    description: entry.title,
    amountWithCurrency: entry.priceWithCurrency,
  }));
  // Decided once for the whole sheet, so that its background, card and texts can't disagree.
  const isNight = isAtNight(items, terms.pickupTime);
  const notes = isIntercityOrRental
    ? [texts.Totalfaremaychangeifthereisachangeindistanceandtime, ...extraNotes(fareItems)]
    : [texts.Totalfaremaychangeifthereisachangeinroute];
  // The order here is the order on screen within rows and within notes: the warnings about changes
  // come first, then the config's details, then the estimate's lines.
  const lines = [
    ...notes.map(note => noteLine(t(note))),
    ...extraFareDetail,
    ...getEstimatesFares(items, { ...terms, rateCardVisibleKeys: rateCardConfig.rateCardVisibleKeys }),
  ];
  // The button and the sheet both report closing through the same callback. Nothing here hides the
  // sheet, so the caller must stop rendering it. The bottom inset becomes padding, which keeps the
  // button clear of the system's area at the screen's edge.
  return (
    <ShownSheet onClose={onClose} backgroundColor={isNight ? NIGHT.sheet : theme.page}>
      <View testID="rate-card" style={[theme.style('gap-4 px-4 pt-4'), { paddingBottom: bottom }]}>
        <HeaderView serviceTier={serviceTier} items={items} isNight={isNight} />
        <BodyView lines={lines} isNight={isNight} />
        <GoItView isNight={isNight} onPress={onClose} />
      </View>
    </ShownSheet>
  );
}
