/*
 * Shows a card for the leg that follows the current one, or nothing when there is none. The
 * exported component branches on `mode`: a taxi to book or track, a walk, and otherwise public
 * transport. Each variant turns its props into a title, lines and actions, and leaves the layout
 * to the shared NextCard. No state is kept here, as presses go to callbacks from the props.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Button } from '@/design/button/Button';
import { modeGlyphs } from '@/design/icons/mode-glyphs';
import { Spinner } from '@/design/loading/Spinner';
import { Text } from '@/design/text/Text';
import type { Tone } from '@/design/theme/roles';
import { useTheme } from '@/design/theme/theme';
import { formatInOwnCurrency } from '@/i18n/formats/money';
import { useTranslate } from '@/i18n/translate';
import type {
  NextLegAutoStatusProps,
  NextLegProps,
  NextLegWalkStatusProps,
  NextPublicLegInfo,
} from '../../live/engine/props/next-leg';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { ModeTile } from '../../modes/ModeIcon';
import { getTransitType, MODES, type TransitType, typeOfLiveMode } from '../../modes/modes';
import { ActionChips } from '../pieces/ActionChips';

interface NextCardProps {
  type: TransitType;
  title: string;
  /**
   * Falsy entries are allowed so that callers can write conditions inline; they are skipped when
   * drawn. The text doubles as the React key, so the lines of one card have to differ.
   */
  lines?: readonly (string | false | undefined)[];
  /**
   * Colours the `lines` all together; the title isn't affected.
   */
  tone?: Tone;
  /**
   * Sits in the row of the title, while `children` go beneath that row at the card's full width.
   */
  trailing?: ReactNode;
  children?: ReactNode;
}

function NextCard({ type, title, lines = [], tone = 'muted', trailing, children }: NextCardProps) {
  const theme = useTheme();
  return (
    <View testID="next-leg" style={theme.style('gap-2 p-3 rounded-2xl border border-line')}>
      <Text textKey={texts.UpnextInJourney} type="body-7" tone="muted" />
      <View style={theme.style('flex-row items-center gap-3')}>
        <ModeTile type={type} />
        <View style={theme.style('flex-1')}>
          <Text textWithoutTranslation={title} type="body-700" numberOfLines={2} />
          {lines.map(
            line => !!line && <Text key={line} textWithoutTranslation={line} type="body-4" tone={tone} />,
          )}
        </View>
        {trailing}
      </View>
      {children}
    </View>
  );
}

function BookAutoToast(ride: NextLegAutoStatusProps) {
  const t = useTranslate();
  const theme = useTheme();
  // Looks up the button's text, its handler and the status line by `autoState`. A state without an
  // entry would throw at the destructuring, so a new one has to be added here. A price of 120
  // becomes the card's first line, while 0 gives false, which NextCard skips.
  const { textKey, onPress, status } = {
    Inplan: {
      textKey: texts.BookRide,
      onPress: ride.handleOnBookPress,
      status: ride.price > 0 && formatInOwnCurrency(ride.price),
    },
    searching: {
      textKey: texts.SeeSearch,
      onPress: ride.handleOnBoostRidePress,
      status: t(liveTexts.StepFindingDriver),
    },
    assigned: { textKey: texts.TrackRide, onPress: ride.handleOnTrackRidePress, status: ride.vehicleNo },
  }[ride.autoState];
  // A mode that maps to no type gets the taxi tile, so the card can be drawn in any case.
  return (
    <NextCard
      type={typeOfLiveMode(ride.transitMode) ?? 'taxi'}
      title={t(texts.NextRideTo, [ride.vehicleIdentifier, ride.destination])}
      lines={[status, ride.description]}
      trailing={
        <Button
          type="secondary"
          size="md"
          testID="next-ride-button"
          textKey={textKey}
          isLoading={ride.isLoading}
          prefix={ride.autoState === 'searching' && <Spinner stroke={theme.text} />}
          onPress={onPress}
        />
      }
    />
  );
}

/**
 * Offers two ways on: directions for the walk, or a switch to another mode. `isLoading` goes to
 * the chips as a whole, so it disables both actions together.
 */
function NextWalkLegInfo({
  distance,
  destination,
  isLoading,
  onPressUseAuto,
  onNextWalkLegCTAPress,
}: NextLegWalkStatusProps) {
  const t = useTranslate();
  return (
    <NextCard type="walk" title={t(texts.WalkDistanceToDestination, [distance, destination])}>
      <ActionChips
        disabled={isLoading}
        actions={[
          {
            id: 'next-walk-leg-info-card',
            icon: 'navigation',
            textKey: texts.WalkingDirections,
            onPress: onNextWalkLegCTAPress,
          },
          { id: 'use-button', icon: modeGlyphs.car, textKey: liveTexts.SwitchMode, onPress: onPressUseAuto },
        ]}
      />
    </NextCard>
  );
}

function NextPubicLegInfo(next: NextPublicLegInfo) {
  const t = useTranslate();
  // An absent `vehicleInfo` becomes an empty text, as the template below would otherwise print
  // "undefined".
  const { mode, origin, arrivalTime, vehicleInfo = '', switchLegProps: change } = next;
  const type = getTransitType(mode);
  const isMissed = next.busState === 'missed';
  const { isCalledByLine, label } = MODES[type];
  // A type that is called by its line goes by `vehicleInfo` alone, others have the label in front:
  // with the label "Bus" and the info "500D" that is "500D" or "Bus 500D". Without info both come
  // down to the label, and `trim` takes off the space left behind it.
  const vehicle = (isCalledByLine && vehicleInfo) || `${t(label)} ${vehicleInfo}`.trim();
  // For a missed vehicle the warning comes first, and the danger tone colours the other lines too.
  // Tracking gets no handler unless it is available, and taking the next one gets none without an
  // arrival time.
  return (
    <NextCard
      type={type}
      title={t(texts.NextRideTo, [vehicle, next.destination])}
      tone={isMissed ? 'danger' : 'muted'}
      lines={[
        isMissed && t(texts.YouMayMissIt),
        arrivalTime ? t(texts.FromStopAtTime, [origin, arrivalTime]) : t(texts.FromStop, [origin]),
        change?.towards &&
          (change.platformNo
            ? t(texts.ChangeToPlatform, [change.platformNo, change.towards])
            : t(texts.TowardsDestination, [change.towards])),
      ]}
    >
      <ActionChips
        disabled={next.isLoading}
        actions={[
          {
            id: 'next-track-bus',
            icon: modeGlyphs.bus,
            textKey: texts.TrackBus,
            onPress: next.isTrackAvailableForBus ? next.onTrackPress : undefined,
          },
          { id: 'next-timetable', icon: 'clock', textKey: texts.Timetable, onPress: next.onTimetablePress },
          {
            id: 'next-take-next',
            icon: 'arrow-right',
            textKey: texts.TakeTheNextOne,
            onPress: arrivalTime ? next.onSwitchPress : undefined,
          },
        ]}
      />
    </NextCard>
  );
}

/** The card of the leg after this one. */
export function NextLegInfoToast({ nextLegProps: next }: { nextLegProps?: NextLegProps }) {
  // Returning null lets callers mount this without checking for a next leg. The checks on `mode`
  // that follow also narrow the type, so that each variant is spread its own props.
  if (!next) return null;
  if (next.mode === 'Taxi') return <BookAutoToast {...next} />;
  return next.mode === 'Walk' ? <NextWalkLegInfo {...next} /> : <NextPubicLegInfo {...next} />;
}
