/*
 * Shows the sheet of a rider whose leg is under way: a header, then a body picked by `status`. The
 * props arrive ready made, so the body decides which pieces to mount and passes the callbacks down
 * to them. Leaving out an optional prop can hide its control, as with the exit link and the
 * rating. The chosen thumb is the one piece of state kept here, and it is lost when the rating
 * unmounts.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { ThumbsDown, ThumbsUp } from '@/design/icons/thumbs';
import { Pressable } from '@/design/press/pressables';
import { Text } from '@/design/text/Text';
import { useTheme } from '@/design/theme/theme';
import { useTranslate } from '@/i18n/translate';
import { MiniBusTracking } from '../../buses/strip/MiniBusTracking';
import type { RateTransitProps } from '../../live/engine/props/next-leg';
import type { InTransitProps } from '../../live/engine/rules/view-data';
import { liveTexts } from '../../live/live-texts';
import { screenTexts as texts } from '../../live/screen-texts';
import { DetailedLiveHeader } from '../detail/DetailedLiveHeader';
import { SmartTicketButton } from '../pieces/SmartTicketButton';
import { ExitMetro, ExitStation, GoToNextTransitButton, MarkCompleteContext } from './exit-controls';
import { NextLegInfoToast } from './NextLegInfoToast';

/**
 * The `id` is at once the React key, the test id, the event name and the stored answer, so the two
 * must differ, and renaming one also renames the event that is sent.
 */
const THUMBS = [
  { id: 'thumbs-up', labelKey: texts.ThumbsUpLabel, Thumb: ThumbsUp },
  { id: 'thumbs-down', labelKey: texts.ThumbsDownLabel, Thumb: ThumbsDown },
];

/** Asks for a rating, which is only sent as the click event of the pressed thumb. */
function RateTransit({ transitMode, destination }: RateTransitProps) {
  const theme = useTheme();
  const t = useTranslate();
  // Undefined until a thumb is pressed, so both start unchecked. Pressing the other thumb moves
  // the choice; pressing the same one again keeps it, since nothing sets this back.
  const [answer, setAnswer] = useState<string>();
  return (
    <View style={theme.style('flex-row items-center gap-3 pt-4 border-t border-fill')}>
      <Text
        textKey={texts.RateTransitJourneyToDestination}
        args={[transitMode, destination]}
        type="body"
        tone="muted"
        style={theme.style('flex-1')}
      />
      {THUMBS.map(({ id, labelKey, Thumb }) => (
        <Pressable
          key={id}
          testID={id}
          eventName={id}
          accessibilityRole="radio"
          aria-checked={answer === id}
          accessibilityLabel={t(labelKey)}
          onPress={() => setAnswer(id)}
          style={theme.style(
            'w-13 h-10 items-center justify-center rounded-full border border-line',
            answer === id && 'bg-inverse',
          )}
        >
          <Thumb stroke={answer === id ? theme.onInverse : theme.muted} />
        </Pressable>
      ))}
    </View>
  );
}

/** Repeats the scene's exit sign in words, since the sheet covers that sign on small phones. */
function GateLine({ gateNo, gateSide }: { gateNo?: string; gateSide?: string }) {
  const t = useTranslate();
  const theme = useTheme();
  // Missing parts drop out before the join: a number and a side are parted by the dot, either one
  // stands alone without it, and with neither the line falls back to telling the rider to take any
  // available gate.
  const gate = [gateNo && t(texts.ExitGateNumber, [gateNo]), gateSide].filter(Boolean).join(' · ');
  return (
    <Text
      textWithoutTranslation={gate ? t(liveTexts.ExitFrom, [gate]) : t(liveTexts.TakeAvailableExitGate)}
      type="callout-1"
      tone="success"
      style={theme.style('px-3 py-2 rounded-xl overflow-hidden bg-successSoft')}
    />
  );
}

function Body(props: InTransitProps) {
  const { status, nextLegProps: next, onPressExitStation, onCompleteJourney, onMarkLegComplete } = props;
  const mode = props.detailedLiveHeaderProps.icon;
  // Having the callback stands for having a ticket. At the destination this decides whether
  // completing the journey is confirmed first.
  const hasTicket = !!props.onShowTicketPress;
  const ticket = (
    <SmartTicketButton
      onPressViewTicket={props.onShowTicketPress}
      onVerifyPass={props.hasApplicablePasses ? props.onVerifyPass : undefined}
    />
  );
  switch (status) {
    // From a 'Subway' leg, a following 'Bus' shows its card at once, while another 'Subway', a
    // 'Walk' or a 'Taxi' waits for the next status. A bus rider gets the card whatever follows.
    case 'inTransit': {
      // On a train, only a change to another kind of vehicle needs the rider's attention this early.
      const showsNext =
        mode === 'Bus' || (next && next.mode !== mode && next.mode !== 'Walk' && next.mode !== 'Taxi');
      return (
        <>
          <MiniBusTracking {...props.miniBusTrackingProps} addTopPadding={false} />
          {ticket}
          {showsNext && <NextLegInfoToast nextLegProps={next} />}
          {onPressExitStation && <ExitMetro mode={mode} onPressExitStation={onPressExitStation} />}
        </>
      );
    }
    // The exit control now leads, and the next leg's card shows whatever its mode. Comparing the
    // two modes picks the button's wording, so that changing vehicles isn't worded as leaving.
    case 'closeToDestination':
      return (
        <>
          {onPressExitStation && (
            <ExitStation
              mode={mode}
              isNextLegTransit={next?.mode === mode}
              onPressExitStation={onPressExitStation}
            />
          )}
          {ticket}
          <NextLegInfoToast nextLegProps={next} />
        </>
      );
    // Both callbacks are handed over: `onMarkLegComplete` is used when a leg follows,
    // `onCompleteJourney` when this was the last.
    case 'exitStation':
      return (
        <>
          <GateLine gateNo={props.exitGateNo} gateSide={props.exitGateSide} />
          {ticket}
          <NextLegInfoToast nextLegProps={next} />
          <MarkCompleteContext
            hasNextLeg={!!next}
            hasTicket={hasTicket}
            onCompleteJourney={onCompleteJourney}
            onExitStation={onMarkLegComplete}
          />
        </>
      );
    // A single-mode journey has nothing to go on to, hence the fixed `hasNextLeg={false}`.
    // Otherwise the button presses itself after its sweep, so this branch moves on without the
    // rider; the optional call makes that do nothing when no handler is given.
    case 'destinationReached':
      return props.isSingleMode ? (
        <>
          {props.rateTransitProps && <RateTransit {...props.rateTransitProps} />}
          <MarkCompleteContext
            isThere
            hasNextLeg={false}
            hasTicket={hasTicket}
            onCompleteJourney={onCompleteJourney}
          />
        </>
      ) : (
        <>
          <Text textWithoutTranslation={props.nextTransitInfo} type="body-2" />
          <GoToNextTransitButton onPress={() => props.handleOnPressGoToNextTransit?.()} />
        </>
      );
  }
}

/** The sheet from boarding a vehicle to leaving its stop or station. */
export const InTransitState = (props: InTransitProps) => (
  <>
    <DetailedLiveHeader {...props.detailedLiveHeaderProps} />
    <Body {...props} />
  </>
);
