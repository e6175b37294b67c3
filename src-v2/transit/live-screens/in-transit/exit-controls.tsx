/*
 * Supplies the controls with which a rider leaves a vehicle, completes the journey or goes on to
 * the next leg. Leaving runs through ConfirmedExit, which owns the confirmation sheet and gives
 * its children a function that opens it, so the link and the large button share one question.
 * MarkCompleteContext moves on directly when a leg follows; otherwise it completes the journey,
 * with a sheet in between unless the rider is there without a ticket. GoToNextTransitButton needs
 * no press, as a timer goes on for the rider.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import type { MultimodalTravelMode } from '@/api/enums/api-enums';
import { Button } from '@/design/button/Button';
import { LineIcon } from '@/design/icons/LineIcon';
import { Pressable } from '@/design/press/pressables';
import type { SheetHandle } from '@/design/sheet/shared-refs/refs-context';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import type { TextKey } from '@/i18n/english';
import { screenTexts as texts } from '../../live/screen-texts';
import { type PublicType, typeOfVehicle } from '../../modes/modes';
import {
  CompleteJourneyConfirmModal,
  MultimodalConfirmationModal,
  useAsyncAction,
} from '../sheets/MultimodalConfirmationModal';

/**
 * Times both the fill and the timer behind it, so that the bar is full just as the button goes on.
 */
const SWEEP_MS = 5000;

function CaptionedLink({
  id,
  captionKey,
  textKey,
  onPress,
}: {
  id: string;
  captionKey: TextKey;
  textKey: TextKey;
  /**
   * Called without arguments: the wrapper around it drops whatever the button passes to its
   * handler.
   */
  onPress(): void;
}) {
  const theme = useTheme();
  return (
    <View style={theme.style('-my-1 flex-row flex-wrap items-center justify-center gap-x-2')}>
      <Text textKey={captionKey} type="body" tone="muted" />
      <Button type="link" size="md" testID={id} textKey={textKey} onPress={() => onPress()} />
    </View>
  );
}

interface ExitProps {
  mode: MultimodalTravelMode;
  onPressExitStation(): void;
}

/**
 * Keyed by `PublicType`, so a new public type without a text of its own fails to compile.
 */
const EXITS: Record<PublicType, TextKey> = {
  bus: texts.ExitBus,
  metro: texts.ExitMetro,
  train: texts.ExitTrain,
};
/**
 * A mode for which `typeOfVehicle` finds nothing gets the metro's text, so the lookup has a key in
 * any case.
 */
const exitKeyOf = (mode: MultimodalTravelMode) => EXITS[typeOfVehicle(mode) ?? 'metro'];

function ConfirmedExit({
  mode,
  onPressExitStation,
  children,
}: ExitProps & { children(ask: () => void): ReactNode }) {
  // Null until the sheet is mounted, hence the optional call. Opening the sheet changes nothing
  // yet: `onPressExitStation` is handed to it as `onConfirm`.
  const sheet = useRef<SheetHandle>(null);
  return (
    <>
      {children(() => sheet.current?.present())}
      <MultimodalConfirmationModal
        sheetRef={sheet}
        headingTextKey={exitKeyOf(mode)}
        descriptionTextKey={texts.YourCurrentModeWillBeSkippedAreYouSure}
        primaryButtonTextKey={texts.Exit}
        onConfirm={onPressExitStation}
      />
    </>
  );
}

/** A link for a rider who has got off before the engine has noticed. */
export const ExitMetro = (props: ExitProps) => (
  <ConfirmedExit {...props}>
    {ask => (
      <CaptionedLink
        id="exit-metro-button"
        captionKey={texts.IfYouHaveAlreadyArrivedComma}
        textKey={exitKeyOf(props.mode)}
        onPress={ask}
      />
    )}
  </ConfirmedExit>
);

/** The same as `ExitMetro`, but as a large button, for when the station is close. */
export function ExitStation({ isNextLegTransit, ...props }: ExitProps & { isNextLegTransit: boolean }) {
  // The pair holds the wording for a change and for leaving. A 'Subway' rider whose next leg is
  // 'Subway' too reads the text about switching trains; with any other next leg it is the one
  // about leaving the station.
  const [change, exit] =
    props.mode === 'Subway'
      ? [texts.IveArrivedSwitchTrain, texts.IveArrivedExitStation]
      : [texts.IveArrivedSwitchMetro, texts.IveArrivedExitMetro];
  return (
    <ConfirmedExit {...props}>
      {ask => (
        <Button
          type="secondary"
          testID="exit-station-button"
          eventName="switch-to-auto-button"
          textKey={isNextLegTransit ? change : exit}
          suffix={<LineIcon name="arrow-right" size={16} />}
          onPress={ask}
        />
      )}
    </ConfirmedExit>
  );
}

interface MarkCompleteContextProps {
  /**
   * True leaves just the link to the next leg, and `isThere`, `hasTicket` and `onCompleteJourney`
   * then have no effect.
   */
  hasNextLeg: boolean;
  /** The rider is known to be at the destination. */
  isThere?: boolean;
  /** Completing the journey ends its tickets, so that is asked first. */
  hasTicket: boolean;
  onCompleteJourney(): Promise<unknown>;
  /**
   * Used when a leg follows. Left out, the press of that link does nothing.
   */
  onExitStation?(): void;
}

export function MarkCompleteContext({
  hasNextLeg,
  isThere,
  hasTicket,
  onCompleteJourney,
  onExitStation,
}: MarkCompleteContextProps) {
  // The hooks stand before the early return because React needs the same ones in the same order on
  // each render, even when `hasNextLeg` changes.
  const sheet = useRef<SheetHandle>(null);
  const { execute, isLoading } = useAsyncAction(onCompleteJourney);
  if (hasNextLeg)
    return (
      <CaptionedLink
        id="complete-metro-leg-pressable"
        captionKey={texts.OutsideTheStationQuestion}
        textKey={texts.GoToNextTransit}
        onPress={() => onExitStation?.()}
      />
    );
  const ask = () => sheet.current?.present();
  // At the destination without a ticket, the press completes the journey at once through
  // `execute`. With a ticket, or while arrival is just the rider's word, the sheet opens first and
  // its confirmation completes it.
  return (
    <>
      {isThere ? (
        <Button
          testID="detail-complete-journey"
          eventName="complete-journey"
          textKey={texts.CompleteJourney}
          isLoading={isLoading}
          onPress={hasTicket ? ask : execute}
        />
      ) : (
        <CaptionedLink
          id="complete-journey-pressable"
          captionKey={texts.IfYouHaveReachedTheDestinationThen}
          textKey={texts.MarkComplete}
          onPress={ask}
        />
      )}
      <CompleteJourneyConfirmModal sheetRef={sheet} hasTicket={hasTicket} onConfirm={onCompleteJourney} />
    </>
  );
}

/** Fills up, and then presses itself. */
export function GoToNextTransitButton({ onPress }: { onPress(): void }) {
  const theme = useTheme();
  const filled = useSharedValue(0);
  // Lets the timer call the `onPress` of the latest render, without starting again when the parent
  // passes a new function.
  const goOn = useEffectEvent(onPress);
  // Starts the fill and the timer together on mount. The cleanup stops the timer, so a button that
  // is taken away early doesn't go on by itself.
  useEffect(() => {
    filled.set(withTiming(100, { duration: SWEEP_MS, easing: Easing.linear }));
    const timer = setTimeout(() => goOn(), SWEEP_MS);
    return () => clearTimeout(timer);
  }, [filled]);
  // The value is a percentage of the button's width. It grows evenly, so after 2500 of the 5000 ms
  // it stands at 50%.
  const sweep = useAnimatedStyle(() => ({ width: `${filled.get()}%` }));
  return (
    <Pressable
      testID="go-to-next-transit-button"
      eventName="go-to-next-transit-button"
      accessibilityRole="button"
      onPress={() => onPress()}
      style={theme.style(
        'h-14 flex-row items-center justify-center gap-2 overflow-hidden rounded-2xl bg-page',
      )}
    >
      <Animated.View style={[theme.style('absolute top-0 bottom-0 left-0 bg-infoSoft'), sweep]} />
      <Text textKey={texts.GoToNextTransit} type="callout" tone="info" />
    </Pressable>
  );
}
